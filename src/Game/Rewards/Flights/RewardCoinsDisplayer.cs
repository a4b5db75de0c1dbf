using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>
/// Flies ten coins into a counter, which counts up as they arrive. Coins in flight are in the player's balance already,
/// but not in <see cref="ShownCoins"/>, so the counter always ends at the balance, however many flights overlap.
/// </summary>
public class RewardCoinsDisplayer : Node
{
    private const int Coins = 10;
    private const float Interval = 0.085f;
    private const float Rise = 120;
    private const string ArrivalSound = "g_gold_add";

    /// <summary>The target of the coins; null for the home screen's coin icon.</summary>
    public Node? coinTarget { get; set; }

    /// <summary>The label that counts up; null for the home screen's.</summary>
    public Label? coinText { get; set; }

    /// <summary>Creates the label with the amount that rises where the coins start; null for none.</summary>
    public Func<Label>? addCoinText { get; set; } = () => new LightText(76, null, Hue.Yellow);

    /// <summary>The balance without the coins in flight. Coin counters show this, never the balance itself.</summary>
    public static int ShownCoins => UserDataManager.Coin - Stage.Current.Get<CoinsInFlight>().Count;

    /// <summary>Sets the counter to the current balance. Call it before coins are granted.</summary>
    public void UpdateStartCoin() => Show(ShownCoins);

    /// <summary>Sets the counter to the balance minus <paramref name="addCoin"/>. Call it after they were granted.</summary>
    public void UpdateShowStartCoin(int addCoin) => Show(ShownCoins - addCoin);

    /// <summary>
    /// Flies granted coins from an offset in a parent, by default <see cref="RewardManager.CoinReward"/>.
    /// The buttons are locked until the last one has arrived.
    /// </summary>
    public async Flow CoinGo(int totCoin, Vector2 offset = default, Node? parentTrans = null, float delay = 0)
    {
        if (totCoin <= 0 || (coinTarget ?? HomeSceneUIManager.CoinIcon) is not { } target)
            return;
        var from = (parentTrans ?? RewardManager.CoinReward ?? this).ToWorld(offset);
        using var flight = new Flight(this, totCoin);
        await Flow.Delay(delay);
        if (IsDestroyed)
            return;
        AudioManager.PlayAudio("g_gold_appear");
        ShowAmount(totCoin, from);
        var coins = new List<Flow>();
        for (int i = 0; i < Coins; i++)
        {
            if (i > 0)
                await Flow.Delay(Interval);
            if (IsDestroyed)
                return;
            var coin = new FlyingCoin();
            AddToScene(coin, from + Stage!.VisualRandom.InCircle() * FlightSettings.Current.RewardCoinsDisplayer.randomRadius);
            coin.SetTargetPosition(target.WorldPosition, () => flight.CoinArrive(coin));
            coins.Add(coin.MoveStart());
        }
        await Flow.All(coins);
    }

    private void Show(int coins) => (coinText ?? HomeSceneUIManager.CoinText)?.SetKey("Number", coins);

    private void ShowAmount(int coins, Vector2 position)
    {
        if (addCoinText?.Invoke() is not { } label)
            return;
        label.SetKey("Number_Gain", coins);
        label.Alpha = 0;
        AddToScene(label, position + new Vector2(0, 40));
        label.Order++;
        label.FadeTo(1, 0.3f);
        label.MoveBy(new(0, Rise), 1.5f);
        label.FadeTo(0, 0.5f).Delay(1).OnEnd(label.Destroy);
    }

    /// <summary>Adds a node to the scene itself, so that it is drawn over the popups and outlives the page it came from.</summary>
    private void AddToScene(Node node, Vector2 position)
    {
        node.Layer = Engine.Layer.PopupUICanvas;
        node.Order = RewardManager.FlightOrder;
        Scene!.Children.Add(node);
        node.WorldPosition = position;
    }

    /// <summary>The coins of all flights that have not arrived yet.</summary>
    private sealed class CoinsInFlight
    {
        public int Count { get; set; }
    }

    /// <summary>One flight of coins. However it ends, disposing it credits the rest to the counter and unlocks the buttons.</summary>
    private sealed class Flight : IDisposable
    {
        private readonly RewardCoinsDisplayer displayer;
        private readonly ButtonHold hold = ButtonBase.Hold();
        private readonly CoinsInFlight inFlight = Stage.Current.Get<CoinsInFlight>();
        private readonly int coinStep;
        private int remaining;
        private int arriveCoinCnt;

        public Flight(RewardCoinsDisplayer displayer, int totNewCoin)
        {
            this.displayer = displayer;
            remaining = totNewCoin;
            coinStep = totNewCoin / Coins;
            inFlight.Count += totNewCoin;
            displayer.Show(ShownCoins);
        }

        public void CoinArrive(FlyingCoin coin)
        {
            if (arriveCoinCnt == 0)
                AudioManager.PlayLoopAudio(ArrivalSound);
            Vibration.SimpleVibrate(false);
            arriveCoinCnt++;
            Credit(arriveCoinCnt < Coins ? coinStep : remaining);
            if (arriveCoinCnt % 2 != 0)
                return;
            Particles.Play("arrive", coin);
            HomeSceneUIManager.ShakeCoin();
        }

        public void Dispose()
        {
            hold.Dispose();
            if (arriveCoinCnt > 0)
                AudioManager.StopLoopAudio(ArrivalSound);
            Credit(remaining);
        }

        private void Credit(int coins)
        {
            remaining -= coins;
            inFlight.Count -= coins;
            displayer.Show(ShownCoins);
        }
    }
}
