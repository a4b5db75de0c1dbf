namespace Gemvault.Powerups;

/// <summary>The win streak's rainbow, which does everything twice: two colours, two blasts, two waves.</summary>
public sealed class SuperRainbowAction : RainbowAction
{
    public SuperRainbowAction()
    {
        SetPartPicture("ball", "powerups/superrainbow");
        SetPartPicture("ball_2", "powerups/superrainbow");
    }

    protected override int Passes => 2;
}
