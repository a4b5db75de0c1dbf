using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>
/// Lets ten coins fly into a counter, which counts up as they arrive. Coins that are still flying belong to the player already,
/// but the counter doesn't show them yet: so it always ends at what the player has, however many flights cross.
/// </summary>
public class RewardCoinsDisplayer : Node
{
    private const int Coins = 10;
    private const float Interval = 0.085f,
        Rise = 120;
    private const string Ringing = "g_gold_add";

    /// <summary>Where the coins fly; the home screen's coin when there is none.</summary>
    public Node? coinTarget { get; set; }

    /// <summary>The number that counts up; the home screen's when there is none.</summary>
    public Label? coinText { get; set; }

    /// <summary>Makes the amount that rises where the coins come from; null for none.</summary>
    public Func<Label>? addCoinText { get; set; } = () => new LightText(76, null, Hue.Yellow);

    /// <summary>The player's coins as a counter shows them now.</summary>
    public static int ShownCoins => UserDataManager.Coin - Stage.Current.Get<Purse>().Flying;

    /// <summary>The counter starts at the balance of now. Call it before coins are granted.</summary>
    public void UpdateStartCoin() => Show(ShownCoins);

    /// <summary>The counter starts so many coins below the balance of now. Call it after they were granted.</summary>
    public void UpdateShowStartCoin(int addCoin) => Show(ShownCoins - addCoin);

    /// <summary>
    /// Flies coins that the player has from a place on a parent; from the middle of the reward manager when there is none.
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
            Put(coin, from + Stage!.ShowRandom.InCircle() * FlightSettings.Current.RewardCoinsDisplayer.randomRadius);
            coin.SetTargetPosition(target.WorldPosition, () => flight.CoinArrive(coin));
            coins.Add(coin.MoveStart());
        }
        await Flow.All(coins);
    }

    private void Show(int coins) => (coinText ?? HomeSceneUIManager.CoinText)?.Say("Number", coins);

    private void ShowAmount(int coins, Vector2 place)
    {
        if (addCoinText?.Invoke() is not { } label)
            return;
        label.Say("Number_Gain", coins);
        label.Alpha = 0;
        Put(label, place + new Vector2(0, 40));
        label.Order++;
        label.FadeTo(1, 0.3f);
        label.MoveBy(new(0, Rise), 1.5f);
        label.FadeTo(0, 0.5f).Delay(1).OnEnd(label.Destroy);
    }

    /// <summary>Coins fly over everything, and outlive the page that they come from.</summary>
    private void Put(Node thing, Vector2 place)
    {
        (thing.Layer, thing.Order) = (Engine.Layer.PopupUICanvas, RewardManager.FlightOrder);
        Scene!.Children.Add(thing);
        thing.WorldPosition = place;
    }

    /// <summary>The coins of all flights that have not arrived yet.</summary>
    private sealed class Purse
    {
        public int Flying { get; set; }
    }

    /// <summary>One flight. However it ends, the counter then shows its coins and the buttons work.</summary>
    private sealed class Flight : IDisposable
    {
        private readonly RewardCoinsDisplayer displayer;
        private readonly ButtonHold hold = ButtonBase.Hold();
        private readonly Purse purse = Stage.Current.Get<Purse>();
        private readonly int coinStep;
        private int left,
            arriveCoinCnt;

        public Flight(RewardCoinsDisplayer displayer, int totNewCoin)
        {
            (this.displayer, left, coinStep) = (displayer, totNewCoin, totNewCoin / Coins);
            purse.Flying += totNewCoin;
            displayer.Show(ShownCoins);
        }

        public void CoinArrive(FlyingCoin coin)
        {
            if (arriveCoinCnt == 0)
                AudioManager.PlayLoopAudio(Ringing);
            Vibration.SimpleVibrate(false);
            arriveCoinCnt++;
            Land(arriveCoinCnt < Coins ? coinStep : left);
            if (arriveCoinCnt % 2 != 0)
                return;
            Particles.Play("arrive", coin);
            HomeSceneUIManager.ShakeCoin();
        }

        public void Dispose()
        {
            hold.Dispose();
            if (arriveCoinCnt > 0)
                AudioManager.StopLoopAudio(Ringing);
            Land(left);
        }

        private void Land(int coins)
        {
            left -= coins;
            purse.Flying -= coins;
            displayer.Show(ShownCoins);
        }
    }
}
