using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A token that pops up with its count and jumps onto the icon of an event. It destroys itself when it has landed.</summary>
public class TempFlyToHomeIcon : Node
{
    private Sequence? seq;

    public TempFlyToHomeIcon(string? picture = null)
    {
        icon = new Sprite(picture);
        Children.Add([icon, getNumTex]);
    }

    public Sprite icon { get; }
    protected TokenCount getNumTex { get; } = new(52) { Position = new(64, -34) };

    /// <summary>Positions are in the parent. <paramref name="finishCall"/> runs when it lands. A count of 0 is hidden.</summary>
    public async Flow StartFly(
        Vector2 startPos,
        Vector2 endPos,
        int getNum,
        CancellationToken cancellationToken,
        bool needShowDouble = false,
        string? sprite = null,
        Action? finishCall = null
    )
    {
        bool isDouble = needShowDouble && UserDataManager.InDoubleTime;
        if (sprite is not null)
            icon.Picture = sprite;
        getNumTex.Text = $"+ {(isDouble ? getNum / 2 : getNum)}";
        getNumTex.IsActive = getNum > 0;
        Position = startPos;
        Alpha = 0;
        UniformScale = 0.2f;

        seq = Flight(endPos, isDouble ? $"+ {getNum}" : null, finishCall);
        await seq;
        if (cancellationToken.IsCancellationRequested)
            return;
        AudioManager.PlayAudio("e_prop_add");
        Vibration.SimpleVibrate(false);
        Destroy();
    }

    /// <summary>Its motion, from faint and small to the landing. <paramref name="doubledText"/> is null unless the count doubles.</summary>
    protected virtual Sequence Flight(Vector2 endPos, string? doubledText, Action? finishCall)
    {
        var flight = new Sequence(this)
            .Append(this.FadeTo(1, 0.2f))
            .Join(this.ScaleTo(1, 0.22f))
            .Append(this.ScaleTo(new Vector2(0.9f, 1.1f), 0.1f))
            .Append(this.ScaleTo(1, 0.1f));
        if (doubledText is not null)
            flight.Append(getNumTex.Double(doubledText, 60, 0.3f, 0.8f)).Wait(0.1f).Append(getNumTex.FadeTo(0, 0.2f));
        return flight
            .Wait(0.25f)
            .Append(this.ScaleTo(new Vector2(1.1f, 0.9f), 0.1f))
            .Append(this.ScaleTo(new Vector2(0.9f, 1.1f), 0.1f))
            .Append(this.ScaleTo(1, 0.15f))
            .Join(this.JumpTo(endPos, 120, 1, 0.25f).OnEnd(() => finishCall?.Invoke()))
            .Join(this.FadeTo(0, 0.05f).Delay(0.25f));
    }

    protected override void OnHidden() => seq?.Kill();
}
