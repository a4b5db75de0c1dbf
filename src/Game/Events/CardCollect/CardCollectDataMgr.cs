namespace Gemvault.Events;

/// <summary>How far the card album is.</summary>
public enum ECardCollectEventState { Lock, NoWifi, Round1, Round2, Finished, WaitForNext }

/// <summary>The player's card album.</summary>
public sealed partial class CardCollectDataMgr
{
    public static CardCollectDataMgr Instance => Stage.Current.Get<CardCollectDataMgr>();

    public ECardCollectEventState State { get; set; }

    public static ECardCollectEventState EventState => Instance.State;

    /// <summary>True while cards can be collected or the full album is still shown.</summary>
    public static bool EventActive => EventState is ECardCollectEventState.Round1 or ECardCollectEventState.Round2 or ECardCollectEventState.Finished;
}
