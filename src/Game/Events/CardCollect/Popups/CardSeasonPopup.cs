using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>What the popups at the start and at the end of a season share: the album's name, its picture, a text and a button.</summary>
public abstract class CardSeasonPopup : PopupPage
{
    private readonly PopupPanel panel;
    private readonly ClosedChest mainImage = new(435) { Position = new(140, 20), Rotation = -4 };
    private readonly Heading text = new(null, 44) { MaxHeight = 180 };

    protected CardSeasonPopup(string headingKey, string buttonKey, Func<string> leftTime)
    {
        panel = new PopupPanel(null, Hue.Purple)
        {
            Rows =
            {
                Picture(leftTime),
                new DarkText(58, headingKey) { MaxWidth = 780 },
                text,
                new Node { Height = 4 },
                new TextButton(Hue.Green, buttonKey) { Size = TextButton.MainSize, clickEvent = OnClickCloseBtn },
            },
        };
        Children.Add(panel);
        mainImage.Floating();
    }

    /// <summary>Dresses the popup for the running season.</summary>
    /// <param name="texts">The keys of its text in the two rounds.</param>
    protected void ShowSeason(string[] texts)
    {
        var season = CardCollectDataMgr.CardUIInfoSO;
        panel.Body.Picture = CardCollectDataMgr.ThemeSO.bgSprites[season.seasonThemeColor];
        panel.Ribbon.Title.Key = season.eventName[CardCollectDataMgr.Round];
        mainImage.Skin = season.themeImageA;
        text.Key = texts[CardCollectDataMgr.Round];
        text.Style = CardCollectDataMgr.ThemeSO.Ink(season.seasonThemeColor);
    }

    private Node Picture(Func<string> leftTime) =>
        new()
        {
            Size = new(800, 640),
            Children =
            {
                new Node
                {
                    Size = new(780, 590),
                    Y = 20,
                    ClipsChildren = true,
                    Children =
                    {
                        new Sprite("cards/parlour") { Y = 262, UniformScale = 0.8f },
                        Parlour.Spotlight(new(130, 20)),
                    },
                },
                new Sprite("cards/window") { Y = 20 },
                mainImage,
                Parlour.Conjurer(new(-190, -220), 1.1f),
                new TimeLeft(leftTime) { Y = -280 },
            },
        };
}
