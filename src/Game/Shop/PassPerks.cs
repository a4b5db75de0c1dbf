using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>What the paid season pass brings, as three pictures that float up and down: a golden frame, more lives and coins.</summary>
public sealed class PassPerks : Node
{
    public PassPerks()
    {
        Children.Add([
            Floating(new GoldenAvatar { UniformScale = 0.42f }, -170, 10),
            Floating(BattlePassScenery.Heart(100), 0, -10),
            Floating(new Sprite("ui/coin_pile_3").FitInto(124), 170, 10),
        ]);
    }

    private static Node Floating(Node picture, float x, float toY)
    {
        picture.X = x;
        picture.MoveYTo(toY, 1).Oscillate();
        return picture;
    }
}
