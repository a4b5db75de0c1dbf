/*
 * Adds to a reward the origin of its card pack, which survives CommonReward.SumByType because that
 * passes entries of a card pack type through as the same instance and rebuilds the others as plain
 * rewards.
 */
namespace Gemvault.Player;

/// <summary>A card pack reward with its source.</summary>
public sealed class CardPackReward : CommonReward
{
    public CardPackSource source { get; set; }

    /// <summary>Where a card pack came from, named as analytics events report it.</summary>
    public enum CardPackSource
    {
        /// <summary>
        /// Value 0, so a reward whose source was not set reports this.
        /// </summary>
        empty,
        /// <summary>
        /// The number belongs to the name, not the value: this member is 1 and collectevent_7 is 2.
        /// </summary>
        collectevent_2,
        collectevent_7,
        collectevent_9,
        collectevent_14,
        collectevent_16,
        collectevent_22,
        collectevent_24,
        bp_free_3,
        bp_free_5,
        bp_free_8,
        bp_free_10,
        bp_free_13,
        bp_free_15,
        bp_free_20,
        bp_free_23,
        bp_free_25,
        bp_free_30,
        bp_advance_3,
        bp_advance_5,
        bp_advance_8,
        bp_advance_10,
        bp_advance_13,
        bp_advance_15,
        bp_advance_20,
        bp_advance_23,
        bp_advance_25,
        bp_advance_30,
        bp_finished_free,
        bp_finished_advance,
        race_car_reward_1,
        WQ_reward_1,
        WQ_reward_2,
        WQ_reward_3,
        collection_start,
        diamond_exchange_1,
        diamond_exchange_2,
        diamond_exchange_3,
        build_,
        save_,
        event_cupevent_1,
        event_cupevent_2,
        event_cupevent_3,
        event_cupevent_4,
        event_1,
    }
}
