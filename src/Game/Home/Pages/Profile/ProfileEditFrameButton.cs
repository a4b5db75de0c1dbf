/*
 * Shows one avatar frame as a button, and either selects it or explains how to get it. The frames
 * tab calls Init when the editor opens, which works out ownership and visibility, and later
 * ShowAround, which draws the frame around the chosen avatar. Init has to come first, because the
 * preview picks its locked or unlocked animation while drawing. The lock picture doubles as the
 * ownership flag that OnClick reads.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>A selectable avatar frame. A locked one shows a tip on how to get it when tapped.</summary>
public sealed class ProfileEditFrameButton : SimpleButton
{
    private const float TipHeight = 90;
    private const float TipSide = 160;
    private const float TipWidth = 150;
    private const int Columns = 3;

    private readonly ProfileFrame frame;
    private readonly AvatarDisplayer preview = new() { UniformScale = 0.86f };
    private readonly Sprite lockImg = new Sprite("ui/lock").FitInto(100);
    private ProfileEditSubPage_Frame? belongTo;
    private int listPos;

    public ProfileEditFrameButton(ProfileFrame frame)
    {
        this.frame = frame;
        Size = new(240, 230);
        Children.Add([preview, lockImg]);
    }

    /// <summary>How a frame is obtained.</summary>
    public enum FrameType
    {
        Standard,
        BattlePass,
        CardCollect,
    }

    /// <summary>
    /// The position counts only the frames left visible before this one, so it matches the cell in
    /// the grid and gives ExplainLock the right column.
    /// </summary>
    public void Init(ProfileEditSubPage_Frame tab, int position)
    {
        belongTo = tab;
        listPos = position;
        clickEvent = OnClick;
        bool isOwned = frame.type switch
        {
            FrameType.BattlePass => BattlePassDataMgr.Instance.IsAdvanced,
            FrameType.CardCollect => CardCollectDataMgr.CheckFrameOwned(frame.frameID),
            _ => true,
        };
        lockImg.IsActive = !isOwned;
        preview.IsFrameLocked = !isOwned;
        preview.Alpha = isOwned ? 1 : 0.55f;
        // An unowned album frame is hidden unless it can be won now. An unowned pass frame stays
        // visible with its lock.
        IsActive = isOwned || frame.type != FrameType.CardCollect || CanBeWonNow;
    }

    /// <summary>Previews the frame around an avatar.</summary>
    public void ShowAround(int avatarID) => preview.UpdateDisplay(avatarID, frame.frameID);

    /// <summary>A frame of the album can be won in its own season, and in its own round.</summary>
    private bool CanBeWonNow =>
        frame.frameSeason == CardCollectDataMgr.SetID
        && !(frame.round2Frame && CardCollectDataMgr.EventState == ECardCollectEventState.Round1);

    private void OnClick()
    {
        if (!lockImg.IsActive)
            belongTo?.OnSelect(frame.frameID);
        else
            ExplainLock();
    }

    private void ExplainLock()
    {
        // Position 4 gives column 1, the middle one, and an album tip offset of 0. Columns 0 and 2
        // give -160 and 160.
        int column = listPos % Columns;
        var tip = new CommonTipParams
        {
            context = LocalizationUtil.GetTextTableString(frame.textString),
            pos = WorldPosition,
            clickObj = this,
            tipDir = CommonTipDir.Up,
            offsetY = TipHeight,
            extraWidth = TipWidth,
        };
        // Standard frames are never locked, so the other branch serves the pass frames alone.
        if (frame.type == FrameType.CardCollect)
            PopupManager.ShowFrameTip(tip with { offsetX = (column - 1) * TipSide, doubleTimes = column });
        else
            PopupManager.ShowBattlePassTip(tip with { offsetX = TipSide, isBattlePassAdvance = true });
    }
}
