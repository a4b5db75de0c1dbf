using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Powerups;

/// <summary>The dark in which all lies that no rainbow has chosen. Rainbows that work at the same time share it.</summary>
public sealed class RainbowShade : Sprite
{
    private const float Darkness = 0.5f,
        Seconds = 0.25f;

    private int users;

    private RainbowShade()
        : base("") => (Size, Tint, Alpha, Layer, Order) = (new(4000), Theme.Night, 0, Engine.Layer.UpperPiece, 10000);

    /// <summary>Falls, unless it lies there already. Whoever calls it lets it go once.</summary>
    public static RainbowShade Enter(GameBoardManager board)
    {
        var shade = board.Children.OfType<RainbowShade>().FirstOrDefault();
        if (shade is null)
            board.Children.Add(shade = new RainbowShade());
        if (shade.users++ == 0)
            shade.FadeTo(Darkness, Seconds);
        return shade;
    }

    public void Leave()
    {
        if (--users == 0)
            this.FadeTo(0, Seconds);
    }
}
