/*
 * Draws one row of the area list by comparing its area number with the player's current area.
 * UpdateDisplay chooses between locked, in progress and complete, lets AreaIsle draw the picture
 * and buildings, and then switches the progress bar, the glow and the visit button to match. It
 * may be called again with another number, so it sets every part that depends on the state.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>One item of the area list: complete and open to a visit, in progress, or locked.</summary>
public sealed class AreaDisplayer : Node
{
    private const float SideShift = 105;

    private readonly AreaIsle isle = new() { UniformScale = AreaIsle.ListScale, Y = 44 };
    private readonly Sprite bgImage = new(areaInfoSO.unlockedbg)
    {
        Size = new(1250, 900),
        Tint = Color.Hex("#fff3b0"),
        Blend = Blend.Screen,
    };
    private readonly LightText areaNo = new(33) { MaxWidth = 150 };
    private readonly SimpleProgressBar ActiveArea = new() { Size = new(400, 62), Y = -272 };
    private readonly Node CompleteArea;
    private int areaID;

    public AreaDisplayer()
    {
        Size = new(Screen.Width, AreaIsle.RowHeight);
        CompleteArea = new Node
        {
            Children =
            {
                new Sprite("ui/check") { Position = new(310, -146) }.FitInto(104),
                new TextButton(Hue.Blue, "AreaPage_Visit_Button")
                {
                    Size = new(290, 104),
                    Y = -292,
                    clickEvent = Review,
                },
            },
        };
        // Goes in at index 0, ahead of the children that AreaIsle added itself, while the plate,
        // bar and button are appended after them.
        isle.Content.Children.Insert(0, bgImage);
        isle.Content.Children.Add([new Sprite("events/home_plate") { Y = -124, Children = { areaNo } }, ActiveArea, CompleteArea]);
        Children.Add(isle);
    }

    private static AreaInfoListSO areaInfoSO => BuildManager.AreaInfo;

    public void UpdateDisplay(int areaID)
    {
        // A number past the area table leaves the item as it was, including the area that Review
        // opens.
        if (areaID > areaInfoSO.areaInfos.Length)
            return;
        this.areaID = areaID;
        var area = areaInfoSO.areaInfos[areaID - 1];
        bool isLocked = areaID > UserDataManager.CurrentSceneID;
        // With current area 3, item 2 is complete, 3 is active and 4 is locked. Once all 15 stages
        // of area 3 are built, it counts as complete although the player has not moved on.
        bool isActive = areaID == UserDataManager.CurrentSceneID && !BuildManager.BuildSceneComplete;
        // AreaIsle adds X to the phase of its floating, so neighbouring rows also bob out of step.
        isle.X = areaID % 2 == 0 ? SideShift : -SideShift;
        if (isActive)
        {
            isle.Show(area.emptySprite, areaID, UserDataManager.BuildStage);
            ActiveArea.Init(BuildManager.SceneBuildCount, BuildManager.SceneBuildTotalCount);
        }
        else
        {
            isle.Show(isLocked ? area.lockSprite : area.completeSprite, areaID, [3, 3, 3, 3, 3]);
        }
        // Must follow Show, which creates new buildings: SetLocked tints only those that exist,
        // and unlocking does not clear their tint.
        isle.SetLocked(isLocked);
        ShowName(area.nameText, isLocked, isActive);
        bgImage.IsActive = isActive;
        ActiveArea.IsActive = isActive;
        CompleteArea.IsActive = !isLocked && !isActive;
    }

    public void Review() => HomeSceneUIManager.EnterReviewView(areaID);

    private void ShowName(string key, bool isLocked, bool isActive)
    {
        var look = areaInfoSO;
        var (banner, style) =
            isLocked ? (look.lockedbanner, new TextStyle(look.lockedNameColor) { Outline = look.lockedFontMat })
            : isActive ? (look.currentbanner, Theme.Light())
            : (look.unlockedbanner, new TextStyle(Color.White) { Outline = look.unlockedFontMat });
        isle.Banner.Picture = banner;
        isle.Banner.Size = new(680, 132);
        isle.Banner.Title.Key = key;
        isle.Banner.Title.Style = style;
        areaNo.SetKey("BuildButton", areaID);
        areaNo.Style = Theme.Light() with { Fill = isLocked ? look.lockedNoColor : look.unlockedNoColor };
    }
}
