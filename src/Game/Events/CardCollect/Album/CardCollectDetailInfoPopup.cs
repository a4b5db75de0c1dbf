/*
 * Builds the three rule steps afresh each time ShowMe runs, then hands over to the base popup's
 * own ShowMe. The steps pair a text key with a small picture made here: three fanned cards, a
 * chest with a star token, and the frame preview. The last step takes both its text and its frame
 * from the running round, so CardCollectDataMgr must have a round loaded before the popup is
 * shown.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The album's rules, with a preview of the round's frame. Opening it ends the album's tutorial.</summary>
public sealed class CardCollectDetailInfoPopup : CommonDetailInfoPopup
{
    /// <summary>
    /// A made-up standing for the preview row; the player's real rank plays no part in it.
    /// </summary>
    private const int SampleRank = 30;

    /// <summary>With three steps, the hint to click appears when the page begins to take clicks.</summary>
    private const float StepSeconds = 1;

    private Node? content;

    public CardCollectDetailInfoPopup() => Shade = RulesPanel.Shade;

    public override void ShowMe()
    {
        if (GuideManager.IsGuiding)
            GuideManager.Instance?.OverGuide(true);
        // Texts, avatar and frame are read only while the panel is built, so a kept panel would go
        // on showing an old round or avatar. The old one must go first, or panels would pile up in
        // Children.
        content?.Destroy();
        content = Rules(CardCollectDataMgr.Instance.RewardFrameID);
        Children.Add(content);
        base.ShowMe();
    }

    private static RulesPanel Rules(int frameID) =>
        new(
            Hue.Purple,
            "ui/panel_navy",
            new RuleStep("CardCollectDetailInfoPopup_Rule_1", Packs()),
            new RuleStep("CardCollectDetailInfoPopup_Rule_3", StarChest()),
            new RuleStep(CardCollectDataMgr.CardUIInfoSO.eventGuideText[CardCollectDataMgr.Round], FramePreview(frameID))
        )
        {
            // The left name is the panel's property and the right one is this class's constant.
            StepSeconds = StepSeconds,
        };

    private static Node Packs() =>
        new()
        {
            Children =
            {
                new Sprite("rewards/reward_card_2") { Position = new(-76, -8), Rotation = 16 }.FitInto(180),
                new Sprite("rewards/reward_card_4") { Position = new(76, -8), Rotation = -16 }.FitInto(180),
                new Sprite("rewards/reward_card_5").FitInto(220),
            },
        };

    private static Node StarChest() =>
        new()
        {
            Children =
            {
                new ClosedChest(250, CardCollectStarPopup.SkinOf(3)),
                new Sprite("events/token_card_star") { Position = new(-90, -80), UniformScale = 1.3f },
            },
        };

    /// <summary>The player in the frame, alone and in a ranking.</summary>
    private static Node FramePreview(int frameID)
    {
        var avatarDisplayer = new AvatarDisplayer();
        avatarDisplayer.UpdateDisplay(UserDataManager.UserAvatarID, frameID);
        var userRankDisplayer = new UserRankDisplayer { Position = new(460, -196), UniformScale = 0.58f };
        userRankDisplayer.UpdateDisplay(
            SampleRank,
            UserDataManager.UserAvatarID,
            frameID,
            UserDataManager.UserName,
            UserDataManager.NextLevelID - 1,
            isPlayer: false,
            champCups: 0
        );
        return new Node { Children = { avatarDisplayer, userRankDisplayer } };
    }
}
