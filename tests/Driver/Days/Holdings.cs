using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>What the player really has. Minutes run out and albums are emptied, so for these it counts all that has ever come in.</summary>
public sealed class Holdings
{
    private static readonly Account[] Timed =
    [
        Account.RocketMinutes,
        Account.BombMinutes,
        Account.RainbowMinutes,
        Account.LifeMinutes,
        Account.DoubleMinutes,
    ];

    private readonly long[] endTimes = new long[Timed.Length];
    private (int Season, ECardCollectEventState Round, int Packs, int Cards) album;

    public int[] Amounts { get; } = new int[Enum.GetValues<Account>().Length];

    /// <summary>The cards of packs that have not been shown yet. They are in the album already, but count only from then on.</summary>
    public static int WaitingCards => CardCollectDataMgr.PackQueue.Sum(pack => pack.Cards.Count);

    private int this[Account account]
    {
        get => Amounts[(int)account];
        set => Amounts[(int)account] = value;
    }

    /// <summary>Reads the running game. Call it in the step of every change.</summary>
    public void Read()
    {
        this[Account.Coins] = UserDataManager.Coin;
        this[Account.Stars] = UserDataManager.Stars;
        this[Account.Lives] = UserDataManager.Life;
        for (int item = 0; item < Entry.Items.Length; item++)
            this[Entry.Items[item]] = item < 3 ? UserDataManager.StartItemCount(item) : UserDataManager.PropCount(item - 3);
        for (int timer = 0; timer < Timed.Length; timer++)
            ReadTimer(timer);
        ReadAlbum(CardCollectDataMgr.Instance.eventData);
    }

    private void ReadTimer(int timer)
    {
        long now = Stage.Current.Clock.Now;
        long end = Timed[timer] switch
        {
            Account.LifeMinutes => UserDataManager.InfiniteLifeExpireTime,
            Account.DoubleMinutes => UserDataManager.InfiniteItemEndTime(RewardType.doubleTokenTime),
            _ => UserDataManager.InfiniteStartItemTime(timer),
        };
        this[Timed[timer]] += (int)Math.Round((Math.Max(end, now) - Math.Max(endTimes[timer], now)) / 60.0);
        endTimes[timer] = end;
    }

    private void ReadAlbum(CardCollectRecord record)
    {
        var before = album;
        album = (record.seasonID, record.state, record.season_pack_open.Sum(), record.ownedCards.Sum(deck => deck.Sum()) - WaitingCards);
        bool mayBeEmptied = (album.Season, album.Round) != (before.Season, before.Round);
        this[Account.Packs] += mayBeEmptied && album.Packs < before.Packs ? album.Packs : album.Packs - before.Packs;
        this[Account.Cards] += mayBeEmptied && album.Cards < before.Cards ? album.Cards : album.Cards - before.Cards;
    }
}
