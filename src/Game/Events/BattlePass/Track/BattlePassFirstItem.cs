/*
 * Puts the player's avatar in the paid slot of the first tier and makes a click there open the
 * offer until the pass is advanced, after which the claim handling of BattlePassItem takes over.
 */
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The tier that needs no keys. The player's avatar stands on its paid side, which leads to the offer.</summary>
public sealed class BattlePassFirstItem : BattlePassItem
{
    private readonly AvatarDisplayer avatarIcon;

    public BattlePassFirstItem()
        : this(new AvatarDisplayer { UniformScale = 0.7f, Y = -10 }) { }

    /// <summary>
    /// The extra constructor lets one AvatarDisplayer both go to the base class as the paid figure
    /// and stay reachable for SetData.
    /// </summary>
    private BattlePassFirstItem(AvatarDisplayer avatar)
        : base(avatar)
    {
        avatarIcon = avatar;
        // The bottom pivot makes this strip rise 3 * 280 = 840 from the row's centre, beyond the
        // 250 + 560 that an overdragged list can show.
        Children.Insert(0, new Sprite("pass/rail_fill") { Pivot = new(0.5f, 0), Size = new(28, 3 * RowHeight) });
        Children.Add(new Sprite("events/token_key").FitInto(76));
    }

    public override void SetData(int index)
    {
        base.SetData(index);
        avatarIcon.UpdateDisplay();
    }

    protected override void OnClickAdvanceReward()
    {
        if (Model.IsAdvanced)
            base.OnClickAdvanceReward();
        else
            PopupManager.Show(BattlePassPages.Offer, overlap: true);
        // The rest runs only when the click was made during the tutorial, whose last step points
        // at this cell.
        if (!GuideManager.IsGuiding)
            return;
        GuideManager.Instance!.OverGuide(true);
        HomeSceneUIManager.LogTutorial("tutorial_complete", "event_BP");
    }
}
