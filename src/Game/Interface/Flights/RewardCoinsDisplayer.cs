namespace Gemvault.Interface;

/// <summary>Lets ten coins fly into a counter, which counts up to the new balance.</summary>
public class RewardCoinsDisplayer : Node
{
    /// <summary>Where the coins fly; the home screen's coin when there is none.</summary>
    public Node? coinTarget { get; set; }

    /// <summary>The number that counts up; the home screen's when there is none.</summary>
    public Label? coinText { get; set; }

    /// <summary>The counter starts at the balance of now. Call it before coins are granted.</summary>
    public void UpdateStartCoin() { }

    /// <summary>The counter starts so many coins below the balance of now. Call it after they were granted.</summary>
    public void UpdateShowStartCoin(int addCoin) { }

    /// <summary>Flies coins from a place on a parent; the reward manager's layer when there is none.</summary>
    public Flow CoinGo(int totCoin, Vector2 offset = default, Node? parentTrans = null) => Flow.Done;
}
