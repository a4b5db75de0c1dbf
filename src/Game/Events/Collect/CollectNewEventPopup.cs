using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The invitation to a run of the collect event: what to collect, the next box and the grand prize.</summary>
public sealed class CollectNewEventPopup : PopupPage
{
    private readonly CollectDataMgr model = CollectDataMgr.Instance;
    private readonly Heading tipDesTex = new(null, 42)
    {
        Position = At(540, 1104),
        MaxWidth = 810,
        MaxHeight = 160,
    };
    private readonly CollectBar bar = new() { Position = At(540, 1290), UniformScale = 1.22f };
    private readonly LightText grandPrizeTex = new(60) { Position = new(40, -24), MaxWidth = 160 };

    public CollectNewEventPopup()
    {
        var content = new Node
        {
            Size = new(800, 1246),
            Children =
            {
                new Sprite("collect/scene") { Position = At(540, 660) },
                CollectToken.Treasure(At(610, 578)),
                new Sprite("collect/dog_explorer") { Position = At(300, 790) }
                    .FitInto(320)
                    .Breathing(new(180, 352)),
                GrandPrize(),
                new TimeLeft(model.GetLeftTimeStr) { Position = At(540, 966) },
                tipDesTex,
                bar,
                new TextButton(Hue.Green, "Common_Play_Button")
                {
                    Position = At(540, 1520),
                    Size = TextButton.MainSize,
                    clickEvent = OnClickPlayBtn,
                },
            },
        };
        var panel = new PopupPanel(null, Hue.Green) { Y = -10, Rows = { content } };
        Children.Add([
            panel,
            new CollectEventTextStringSwitcher(panel.Ribbon.Title, "Collect_Title_Hat", "Collect_Title_Bomb"),
            new CollectEventTextProAssetSwitcher(grandPrizeTex, Theme.Light(Hue.Red), Theme.Light(Hue.Purple)),
        ]);
        WhileShown(() => model.onCollectEventChange += ShowRun, () => model.onCollectEventChange -= ShowRun);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        ShowRun(CollectDataMgr.CurTargetIdIndex);
    }

    /// <summary>A place on the screen, within the panel's content.</summary>
    private static Vector2 At(float x, float y) => new(x - 540, 1003 - y);

    private static void OnClickPlayBtn() => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(true);

    private void ShowRun(int targetIndex)
    {
        tipDesTex.SetKey($"Collect_Start_Tip_{targetIndex}", model.NextTargetNum);
        bar.ShowCurrentBox();
        grandPrizeTex.SetKey("Number", CollectDataMgr.EventConfigSO.rewardBundles[^1].Rewards[0].value);
    }

    private Sprite GrandPrize() =>
        new("ui/panel_navy")
        {
            Position = At(770, 862),
            Size = new(296, 152),
            Children =
            {
                new LightText(34, "CollectNewEventPopup_Prize_Label") { Y = 38, MaxWidth = 256 },
                new Sprite("ui/coin") { Position = new(-76, -24) }.FitInto(70),
                grandPrizeTex,
            },
        };
}
