/*
 * Builds the invitation once, in the constructor: the picture with the time left, the text, three
 * clouds with 1, 3 and 5 cups, and the play button. ShowMe reports the opening to the cup event's
 * data manager, while the play button goes to the league's manager, which starts play for this
 * page.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The invitation to a run of the cup event, which also explains its rules.</summary>
public sealed class TrophyHuntNewEventPopup : PopupPage
{
    public TrophyHuntNewEventPopup() =>
        Children.Add(
            new PopupPanel("TrophyHuntNewEventPopup_Title")
            {
                Y = -25,
                Rows =
                {
                    Picture(),
                    new Heading("TrophyHuntNewEventPopup_Text", 40) { MaxHeight = 156 },
                    new Row { Spacing = 40, Children = { CupsOnCloud(1, Hue.Blue), CupsOnCloud(3, Hue.Purple), CupsOnCloud(5, Hue.Red) } },
                    new TextButton(Hue.Green, "Common_Play_Button") { Size = TextButton.MainSize, clickEvent = OnClickPlayBtn },
                },
            }
        );

    public override void ShowMe()
    {
        base.ShowMe();
        // The ranking page makes the same call, so opening either page counts alike for the
        // manager.
        TrophyHuntDataMgr.Instance.OpenMainPopup();
    }

    private static void OnClickPlayBtn() => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(true);

    /// <summary>The picture reaches up behind the title.</summary>
    private static Node Picture() =>
        new()
        {
            Size = new(800, 600),
            Children =
            {
                new Sprite("cup/invitation") { Y = 82 },
                new Sprite("cup/island") { Position = new(160, -150) }.FitInto(380),
                TrophyHuntScenery.Trophy(new(160, 80), 370),
                TrophyHuntScenery.Balloon(new(-290, 196), 0.84f),
                TrophyHuntScenery.FlyingCup(new(-70, 268), 0.46f, -12),
                TrophyHuntScenery.FlyingCup(new(334, -10), 0.52f, 12),
                new TimeLeft(TrophyHuntDataMgr.Instance.GetLeftTimeStr) { Y = -266 },
            },
        };

    /// <summary>
    /// The count has to be odd for the cups to be centred: 5 gives the places -2 to 2, 3 gives -1
    /// to 1, and 1 gives just 0. An even count would lean to the left.
    /// </summary>
    private static Node CupsOnCloud(int count, Hue difficulty)
    {
        var cloud = new Node { Size = new(220, 210), Children = { new Sprite("cup/cloud") { Y = -25 } } };
        // From the outside in, so that the middle cup is in front.
        foreach (int place in Enumerable.Range(-count / 2, count).OrderByDescending(Math.Abs))
        {
            // Five cups stand closer together to fit the cloud: the outermost are 76 from the
            // middle, against 54 with three. At place 2 a cup also sits 18 lower than the middle
            // one and is turned by -20 degrees.
            float spread = count > 3 ? 38 : 54;
            cloud.Children.Add(
                new Sprite("events/token_cup") { Position = new(place * spread, 48 - 9 * Math.Abs(place)), Rotation = -10 * place }
            );
        }
        // Added last, so that the number lies in front of the cups.
        cloud.Children.Add(new LightText(52, null, difficulty) { Text = $"×{count}", Y = -38 });
        return cloud;
    }
}
