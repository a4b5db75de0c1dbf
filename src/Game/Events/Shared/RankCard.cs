/*
 * Builds a fixed layout once in the constructor; UpdateDisplay then fills it from a RankEntry and
 * can be called again for another contestant.
 */
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>One contestant on an <see cref="EventStrip"/>, 178 x 244: avatar, place, name and score.</summary>
public class RankCard : Node
{
    private readonly Sprite body = new() { Fill = Vector2.Zero };
    private readonly AvatarDisplayer avatar = new() { Y = 46, UniformScale = 122 / 240f };
    private readonly DarkText nameText = new(28) { Y = -36, MaxWidth = 160 };
    private readonly Counter score;

    /// <param name="token">The picture of what is counted.</param>
    public RankCard(string token)
    {
        score = new Counter(token) { Y = -82, Size = new(140, 48) };
        Size = new(178, 244);
        // Later children are drawn in front, so the body comes first and the place mark lies over
        // the avatar.
        Children.Add([body, avatar, nameText, score, Place]);
    }

    /// <summary>
    /// The scale shrinks the mark's width from 92 to about 57.
    /// </summary>
    public PlaceMark Place { get; } = new() { Position = new(-62, 90), UniformScale = 0.62f };

    public virtual void UpdateDisplay(RankEntry entry)
    {
        body.Picture = entry.IsPlayer ? "ui/panel_row_player" : "ui/panel_row";
        avatar.UpdateDisplay(entry.AvatarID, entry.FrameID);
        nameText.Text = entry.Name;
        // Both cases set a style, so a reused card loses the player's yellow.
        nameText.Style = entry.IsPlayer ? Theme.Light(Hue.Yellow) : Theme.Plain(Theme.Navy);
        score.Value = entry.Score;
        Place.Show(entry.Place);
    }
}
