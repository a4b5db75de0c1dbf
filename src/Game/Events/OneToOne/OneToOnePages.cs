using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>Registers the daily duel with its popups.</summary>
public static class OneToOnePages
{
    public const string Arena = "OneToOneEventMainPopup";
    public const string Rules = "EventDetailInfoPopup";

    public static void Register()
    {
        HomeEvents.Instance.Register(EventType.OneToOne, () => new OneToOneEvent());
        PopupPages.Instance.Register(Arena, () => new OneToOneEventMainPopup());
        PopupPages.Instance.Register(Rules, () => new PopupPage { Shade = RulesPanel.Shade, Children = { RulesContent() } });
    }

    /// <summary>Opens the popup that hands over the gift for a start, if that is due.</summary>
    public static async Flow ShowStartReward(bool overlap)
    {
        var model = OneToOneDataMgr.Instance;
        await PopupManager.WhenIdle();
        if (!model.eventData.bIsStartRewardDue)
            return;
        UserDataManager.Instance.SetEventStartReward(OneToOneDataMgr.StartReward);
        if (
            await PopupManager.ShowPopPageAsync(CommonEventStartWithLifeTimePopup.Id, overlap: overlap)
            is CommonEventStartWithLifeTimePopup gift
        )
            gift.Granted = model.StartRewardGranted;
    }

    private static RulesPanel RulesContent()
    {
        var bars = new OneToOneSlider { UniformScale = 0.62f };
        bars.RefreshSlider(186, 126);
        var rainbow = new Node
        {
            Children =
            {
                new Sprite("powerups/rainbow") { Position = new(-40, 20) }.FitInto(220),
                new Sprite(OneToOneSlider.Token) { Position = new(70, -40) }.FitInto(180),
            },
        };
        return new(
            Hue.Red,
            "ui/panel_navy",
            new("EventDetailInfoPopup_Rule_1", rainbow),
            new("EventDetailInfoPopup_Rule_2", bars),
            new("EventDetailInfoPopup_Rule_3", new Sprite("chests/chest_gold_open").FitInto(270))
        );
    }
}
