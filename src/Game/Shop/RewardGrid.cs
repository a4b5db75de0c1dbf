using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Shop;

/// <summary>The rewards of a product other than its coins, each as large as <see cref="GridLayout.CellSize"/> allows.</summary>
public sealed class RewardGrid : GridLayout
{
    /// <summary>The rewards that a selling page lists; it shows the coins apart.</summary>
    public static CommonReward[] Items(Product product) => [.. product.rewards.Where(reward => reward.type != RewardType.coin)];

    /// <summary>Puts a reward view into a square of this size, with an amount that is still easy to read.</summary>
    public static Node Fit(CommonRewardCom view, float size)
    {
        view.UniformScale = 0.86f * size / view.Width;
        foreach (var amount in view.Children.OfType<Label>())
        {
            amount.FontSize = 100;
            amount.MaxWidth = 300;
        }
        return new Node { Size = new(size, size), Children = { view } };
    }

    public void Show(Product product)
    {
        Children.Clear();
        Children.Add([.. Items(product).Select(reward => Fit(new(reward), CellSize.Y))]);
    }
}
