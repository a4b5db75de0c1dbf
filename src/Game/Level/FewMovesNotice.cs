/*
 * Slides the ribbon up, punches its title, holds it and slides it back by the same distance, so
 * that it ends hidden at its starting position.
 */
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Comes out from under the goals for a moment, when the moves run short.</summary>
public sealed class FewMovesNotice : Ribbon
{
    private const float Way = 190,
        Stay = 1.6f;

    public FewMovesNotice()
        : base(Hue.Red, "Level_FewMoves_Title") => (Size, IsActive) = (new(560, 118), false);

    public async Flow Show()
    {
        IsActive = true;
        await this.MoveBy(new(0, -Way), 0.45f).Ease(Ease.OutBack);
        await Title.PunchScale(0.15f, 0.5f, 6);
        double end = Stage!.Clock.Time + Stay;
        // The stay lasts 1.6 seconds, or less if the level starts ending.
        await Flow.Until(() => Stage.Clock.Time >= end || GameManager.instance.IsEnding);
        await this.MoveBy(new(0, Way), 0.3f).Ease(Ease.InBack);
        IsActive = false;
    }
}
