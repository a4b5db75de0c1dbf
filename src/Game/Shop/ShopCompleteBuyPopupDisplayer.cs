using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>Thanks the player for a purchase, which is granted already. Its opener goes on when it has closed.</summary>
public sealed class ShopCompleteBuyPopupDisplayer : PopupPage
{
    private readonly Heading text = new();
    private Action<EProductKey>? CloseAction;
    private Action? RestoreCloseAction;
    private EProductKey key;

    public ShopCompleteBuyPopupDisplayer()
    {
        Shade = 0.87f;
        var gift = new Sprite("rewards/reward_bundle").FitInto(320);
        gift.PlayMotion(Motion.Breathe, 2.4f).Loop();
        var panel = new PopupPanel("Common_Thanks_Title", Hue.Yellow)
        {
            Y = -60,
            Body = { Picture = "ui/panel_gold" },
            Rows =
            {
                new Node
                {
                    Size = new(800, 340),
                    Children =
                    {
                        new Sprite("fx/glow") { Size = new(560, 480), Tint = Theme.GlowGold.WithAlpha(0.7f) },
                        gift,
                        new Particles("twinkle") { UniformScale = 2.4f },
                    },
                },
                text,
                new Node(),
                new TextButton(Hue.Green, "Continue_Button") { Size = TextButton.MainSize, clickEvent = OnClickContinueBtn },
            },
        };
        new PeekingDog(panel).SetMood("cheer");
        Children.Add([new Celebration(), panel]);
    }

    public override void ShowMe()
    {
        CloseAction = null;
        RestoreCloseAction = null;
        text.Key = "ShopCompleteBuyPopup_Text";
        base.ShowMe();
    }

    public void SetCloseCall(EProductKey key, Action<EProductKey> call)
    {
        this.key = key;
        CloseAction = call;
    }

    /// <summary>Sets what follows when the popup is about restored purchases.</summary>
    public void SetRestoreCloseCall(Action call)
    {
        RestoreCloseAction = call;
        text.Key = "ShopCompleteBuyPopup_Restore_Text";
    }

    public void OnClickContinueBtn() =>
        Purchase.ClosePageThen(() =>
        {
            CloseAction?.Invoke(key);
            RestoreCloseAction?.Invoke();
        });

    public override void OnClickCloseBtn() => Flow.Run(ContinueAfterKey());

    /// <summary>The back key ends by releasing all button locks, which must not hit the lock of what follows the purchase.</summary>
    private async Flow ContinueAfterKey()
    {
        await Flow.EndOfFrame();
        if (IsOnTop)
            OnClickContinueBtn();
    }
}
