/*
 * Explains the track through tips, shown either when the player taps something or as a tutorial of
 * three steps, 0 to 2. Init starts the tutorial with ShowGuide, which darkens the page, lifts the
 * explained nodes above the mask and opens their tip. A tap then reaches OnClickGuideMask, which
 * saves the step, puts the nodes back and moves on. HideMe also calls ResetGuideTrans, so a
 * tutorial cut short leaves nothing under the mask.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

// The tips at the stones, the group and the chest, and the tutorial that shows them one after the other.
public sealed partial class CaveVentureMainPopup
{
    /// <summary>
    /// Starts inactive, and its activity doubles as the tutorial flag that isGuiding reads. Its
    /// first child is a tap area, so lifted nodes are added after it and lie above it.
    /// </summary>
    private readonly Sprite guideMask = new("")
    {
        Fill = Vector2.Zero,
        Tint = Theme.DarkNavy.WithAlpha(0.72f),
        IsActive = false,
    };

    /// <summary>What is lifted above the mask, and its index on the track.</summary>
    private readonly Stack<(Node Node, int SiblingIndex)> guideObjInfo = [];
    private int guideStep;

    private bool isGuiding => guideMask.IsActive;

    private static void ShowTip(string text, Node at, float offsetY, Node? clickObj, CommonTipDir direction = CommonTipDir.Up) =>
        PopupManager.ShowTip(
            new()
            {
                type = CommonTipType.CommonWord,
                context = text,
                pos = at.WorldPosition,
                offsetY = offsetY,
                tipDir = direction,
                clickObj = clickObj,
                extraWidth = -100,
            }
        );

    private static void ShowStoneTip(Node at, float offsetY, Node? clickObj) =>
        ShowTip(LocalizationUtil.GetTextTableString("CaveVenture_FirstTryTip"), at, offsetY, clickObj);

    private void ShowPlayersTip(string key, Node? clickObj) =>
        ShowTip(LocalizationUtil.GetTextTableString(key, model.CurPlayerNum), track.PlayersButton, 120, clickObj);

    private void ShowChestTip(Node? clickObj) =>
        ShowTip(LocalizationUtil.GetTextTableString("CaveVenture_ShareTip"), track.boxReward, 150, clickObj, CommonTipDir.Down);

    /// <summary>
    /// With CurShowLevel at 3, stone 5 explains the stones ahead, stone 3 tells how many players
    /// are left and stone 1 does nothing. During the tutorial a lifted stone covers the mask's tap
    /// area, so its own tap has to advance the tutorial.
    /// </summary>
    private void OnClickLevelItem(int levelIndex)
    {
        var stone = track.levelItem[levelIndex];
        if (isGuiding)
            OnClickGuideMask();
        else if (levelIndex > model.CurShowLevel)
            ShowStoneTip(stone, 50, stone);
        else if (levelIndex == model.CurShowLevel)
            ShowPlayersTip("CaveVenture_PlayersLeft", stone);
    }

    private void OnClickPlayers() => ShowPlayersTip("CaveVenture_PlayersLeft", track.PlayersButton);

    private void OnClickReward()
    {
        if (isGuiding)
            OnClickGuideMask();
        else
            ShowChestTip(track.boxReward);
    }

    private void OnClickGuideMask()
    {
        UserDataManager.Instance.SaveGuideStep(GuideModelKey.CaveVentureGuide, guideStep);
        // Must come before the next ShowGuide: Lift records each node's index on the track, which
        // is right only once the earlier nodes are back. It also hides the mask, which ShowGuide
        // turns on again.
        ResetGuideTrans();
        if (guideStep < 2)
            ShowGuide(guideStep + 1);
    }

    private void ShowGuide(int step)
    {
        guideStep = step;
        guideMask.IsActive = true;
        switch (step)
        {
            case 0:
                Lift(track.avatarRoot);
                ShowPlayersTip("CaveVenture_StartChallTip", null);
                break;
            case 1:
                // The group comes along, or the stone would cover it.
                Lift(track.levelItem[0]);
                Lift(track.avatarRoot);
                ShowStoneTip(track.PlayersButton, 120, null);
                break;
            default:
                Lift(track.boxReward);
                ShowChestTip(null);
                break;
        }
    }

    private void Lift(Node guideTrans)
    {
        // The index is read before the move, because Reparent changes it.
        guideObjInfo.Push((guideTrans, guideTrans.Index));
        guideTrans.Reparent(guideMask);
    }

    private void ResetGuideTrans()
    {
        // Undoes the lifts in reverse, since each index was taken with the earlier nodes already
        // gone. Say the stone was at 2 and the group at 14: lifting the stone moves the group to
        // 13, so the group returns to 13 first, and the stone's return to 2 pushes it back to 14.
        while (guideObjInfo.TryPop(out var lifted))
            lifted.Node.Reparent(track, index: lifted.SiblingIndex);
        guideMask.IsActive = false;
    }
}
