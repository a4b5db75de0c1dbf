/*
 * Offers the step to the next area: ShowMe refreshes the picture and name, and the unlock button
 * passes control to BuildManager.NextScene. That method closes the popup only after the new area
 * has loaded, so after a failed load it stays open and another tap tries again.
 */
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>Shows the next area in ruins, and opens it.</summary>
public sealed class NewAreaPopupDisplayer : PopupPage
{
    private readonly AreaIsle newAreaImage = new() { UniformScale = 1.12f, Position = FromTopLeft.OfScreen(540, 900) };

    public NewAreaPopupDisplayer()
    {
        Shade = 0.88f;
        Children.Add([
            new Rays(14, 1250, Theme.RayBlue.WithAlpha(0.5f)) { Y = 160 },
            new Sprite("fx/glow")
            {
                Size = new(1100, 1100),
                Y = 160,
                Tint = Theme.GlowGold.WithAlpha(0.7f),
                Blend = Blend.Screen,
            },
            newAreaImage,
            new Particles("twinkle") { UniformScale = 3, Y = 200 },
            new Ribbon(Hue.Purple, "NewAreaPopup_Title") { Size = new(900, 168), Position = FromTopLeft.OfScreen(540, 372) },
            new LightText(46, "NewAreaPopup_Text")
            {
                Wraps = true,
                MaxWidth = 860,
                MaxHeight = 190,
                Position = FromTopLeft.OfScreen(540, 1390),
            },
            new TextButton(Hue.Green, "NewAreaPopup_Unlock_Button")
            {
                Size = new(550, 176),
                Position = FromTopLeft.OfScreen(540, 1612),
                clickEvent = OnClickUnlockBtn,
            },
            new CloseButton { Position = FromTopLeft.OfScreen(990, 246) },
        ]);
    }

    public override void ShowMe()
    {
        // Refreshed at each opening, since NextSceneID changes as the player moves on.
        UpdateDisplay();
        base.ShowMe();
    }

    public void UpdateDisplay()
    {
        var areas = BuildManager.AreaInfo.areaInfos;
        // On the last area NextSceneID is one past the table, so the last area is shown instead.
        int areaID = Math.Min(BuildManager.NextSceneID, areas.Length);
        // At stage 0 AreaIsle starts no animation on a building.
        newAreaImage.Show(areas[areaID - 1].emptySprite, areaID, [0, 0, 0, 0, 0]);
        newAreaImage.Banner.Title.Key = areas[areaID - 1].nameText;
    }

    /// <summary>
    /// Does nothing when no BuildManager is registered on the stage.
    /// </summary>
    private static void OnClickUnlockBtn() => Stage.Current.Find<BuildManager>()?.NextScene(closePopupPage: true);
}
