namespace Gemvault.Powerups;

/// <summary>The win streak's rainbow, which does everything twice: two colours, two blasts, two waves.</summary>
public sealed class SuperRainbowAction : RainbowAction
{
    public SuperRainbowAction()
    {
        Dress("ball", "powerups/superrainbow");
        Dress("ball_2", "powerups/superrainbow");
    }

    protected override int Passes => 2;
}
