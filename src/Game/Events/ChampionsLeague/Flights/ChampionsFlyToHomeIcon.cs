using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>A crown that bounces into view and then leaps onto the league's button in a high arc.</summary>
public sealed class ChampionsFlyToHomeIcon() : TempFlyToHomeIcon(Crown)
{
    public const string Crown = "ranks/crown";

    protected override Sequence Flight(Vector2 endPos, string? doubledText, Action? finishCall)
    {
        var flight = new Sequence(this)
            .Append(this.FadeTo(1, 0.2f))
            .Append(this.ScaleTo(1, 0.5f).Ease(Ease.OutBounce))
            .Wait(0.3f)
            .Append(this.JumpTo(endPos, 500, 1, 0.5f).Ease(Ease.InQuad).OnEnd(() => finishCall?.Invoke()))
            .Join(this.ScaleTo(0.7f, 0.5f));
        if (doubledText is not null)
            flight.Insert(0.42f, getNumTex.Double(doubledText, 60, 0.3f, 0.8f)).Wait(0.1f).Append(getNumTex.FadeTo(0, 0.2f));
        return flight;
    }
}
