using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Powerups;

/// <summary>Darkens everything but the pieces that a rainbow has selected. Simultaneous rainbows share one.</summary>
public sealed class RainbowShade : Sprite
{
    private const float Darkness = 0.5f;
    private const float Seconds = 0.25f;

    private int users;

    private RainbowShade()
        : base("")
    {
        Size = new(4000);
        Tint = Theme.DarkNavy;
        Alpha = 0;
        Layer = Engine.Layer.UpperPiece;
        Order = 10000;
    }

    /// <summary>Fades the shade in. Every call must be matched by one <see cref="Leave"/>.</summary>
    public static RainbowShade Enter(GameBoardManager board)
    {
        var shade = board.Children.OfType<RainbowShade>().FirstOrDefault();
        if (shade is null)
        {
            shade = new RainbowShade();
            board.Children.Add(shade);
        }
        shade.users++;
        if (shade.users == 1)
            shade.FadeTo(Darkness, Seconds);
        return shade;
    }

    public void Leave()
    {
        users--;
        if (users == 0)
            this.FadeTo(0, Seconds);
    }
}
