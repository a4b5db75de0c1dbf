/*
 * Displays the parts that several events share, filled with made-up values instead of a running
 * event. Buttons adds its views straight to the home screen. Rules and Strip hand a page to Open,
 * which registers it as a popup, and the reward methods hand a request to Reward, which adds the
 * prize. The callers build that page or request before the home screen is loaded, so it can't use
 * anything that only exists afterwards.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Testing.Samples;

/// <summary>The views and reward templates that the events share.</summary>
public static class EventParts
{
    /// <summary>
    /// The same array goes into each request, so a change to its contents would show in all reward
    /// samples.
    /// </summary>
    private static readonly CommonReward[] Prize = [new(RewardType.coin, 200), new(RewardType.bomb, 2), new(RewardType.lifeTime, 30)];

    public static void Buttons(Driver driver)
    {
        SampleHome.Open(driver);
        var home = HomeSceneUIManager.Instance!;
        string[] names = ["pass", "cup", "race", "cave", "duel", "superrainbow", "christmas", "weekend", "endless", "starter", "story"];
        var buttons = names.Select(name => new EventButton($"events/event_{name}") { PlateText = { Text = "2d 12h" } }).ToArray();
        buttons[0].Badge.Number = 2;
        buttons[0].Progress = 0.6f;
        buttons[1].Place = 27;
        buttons[2].ShowReady(true);
        buttons[3].RedDot.IsActive = true;
        // The first six buttons, pass to superrainbow, go into one group and the other five into
        // the second. The four with a badge, place, ready mark or red dot are all in the first.
        home.homeBtnsLayoutGroups[0].Children.Add(buttons[..6]);
        home.homeBtnsLayoutGroups[1].Children.Add(buttons[6..]);
        // SampleHome.Open has already done this, but the groups have gained buttons since, so the
        // positions are worked out again.
        home.InitAreaContentPos();
        driver.Step();
    }

    public static void Rules(Driver driver)
    {
        var rules = new RulesPanel(
            Hue.Blue,
            "ui/panel_navy",
            new("TrophyHuntMainPopup_Text", new Sprite("character/helper_cheer").FitInto(300)),
            new("TrophyHuntNewEventPopup_Text", new Sprite("cup/trophy").FitInto(280)),
            new("TrophyHuntMainPopup_NoRank_Text", new Sprite("chests/chest_gold_open"))
        );
        Open(driver, new PopupPage { Shade = RulesPanel.Shade, Children = { rules } });
    }

    public static void Strip(Driver driver)
    {
        var strip = new EventStrip("ui/strip_race", Hue.Red, "TrophyHuntMainPopup_Title", () => "1d 8h") { Y = -756 };
        for (int i = 0; i < 5; i++)
        {
            // Five cards centred on the strip, 187 apart: X runs from -374 over 0 to 374. Their
            // scores fall from 13 to 5, and the second card is the player's.
            var card = new RankCard("ui/icon_flag") { X = (i - 2) * 187 };
            card.UpdateDisplay(new(i + 1, "Valentin", i, i, 13 - 2 * i, IsPlayer: i == 1));
            strip.Content.Children.Add(card);
        }
        Open(driver, new PopupPage { Children = { strip } });
    }

    public static void StartGift(Driver driver)
    {
        SampleHome.Open(driver);
        UserDataManager.Instance.SetEventStartReward(new(RewardType.lifeTime, 15));
        PopupManager.Show(CommonEventStartWithLifeTimePopup.Id);
        driver.Seconds(1.5f);
    }

    public static void RaceReward(Driver driver) =>
        Reward(
            driver,
            new()
            {
                type = RewardUIType.KartRaceReward,
                kartRaceParams = new()
                {
                    rank = 1,
                    startPos = new(360, 60),
                    winDes = LocalizationUtil.GetTextTableString("KartRace_YouWin1"),
                },
            }
        );

    public static void BankReward(Driver driver) => Reward(driver, new() { type = RewardUIType.BattlePassAdvance });

    public static void DailyReward(Driver driver) =>
        Reward(
            driver,
            new()
            {
                type = RewardUIType.DailyBonusReward,
                dailyBonusParams = new() { coinIcon = "ui/coin_pile_3" },
            }
        );

    private static void Reward(Driver driver, CommonRewardParams request)
    {
        SampleHome.Open(driver);
        // Replaces whatever the caller put there, so callers set only the type and its parameters.
        request.rewards = Prize;
        PopupManager.ShowCommonRewardPopup(request);
        driver.Seconds(2.5f);
    }

    private static void Open(Driver driver, PopupPage page)
    {
        SampleHome.Open(driver);
        // The factory returns the one page it was given, not a new one for each call.
        PopupPages.Instance.Register("Sample", () => page);
        PopupManager.Show("Sample");
        driver.Seconds(1.5f);
    }
}
