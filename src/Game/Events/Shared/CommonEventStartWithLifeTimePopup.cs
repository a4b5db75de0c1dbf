using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>Shows <see cref="UserDataManager.eventStartReward"/> on wings, and grants it when it has flown to the lives counter.</summary>
public sealed class CommonEventStartWithLifeTimePopup : LifeGiftPopup
{
    public const string Id = "EventStartWithLifeTimePopup";

    public CommonEventStartWithLifeTimePopup()
        : base(new Ribbon(Hue.Red), "EventStartWithLifeTimePopup_Text")
    {
        ShadeAlpha = 1;
        CounterSeconds = 0.5f;
        Backdrop.Children.Add([Wing(1), Wing(-1)]);
    }

    /// <summary>Raised in the step of the grant, so that an event can clear a saved "gift is due" flag with it.</summary>
    public Action? Granted { get; set; }

    public override void ShowMe()
    {
        base.ShowMe();
        Title.SetKey("EventStart_Title", LocalizationUtil.GetTextTableString("EventStart_Name_1"));
        if (UserDataManager.Instance.eventStartReward is { } reward)
            SetReward(reward, () => Grant(reward));
    }

    private static Node Wing(float side)
    {
        var wing = new Sprite("fx/wing")
        {
            Size = new(380, 332),
            Pivot = new(0.06f, 0.32f),
            Rotation = -6,
        };
        wing.RotateTo(12, 0.55f).Oscillate();
        return new Node
        {
            Position = new(140 * side, 100),
            Scale = new(side, 1),
            Children = { wing },
        };
    }

    private void Grant(CommonReward reward)
    {
        UserDataManager.Instance.SetEventStartReward(null);
        UserDataManager.Instance.ObtainReward([reward], LogEventRewardItemGetSource.pve_startreward);
        Granted?.Invoke();
    }
}
