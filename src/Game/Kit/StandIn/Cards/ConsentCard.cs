/*
 * Fills a card 640 high with a wrapped question and two buttons. Y counts from the card's top
 * edge, so the text sits at -374 and the buttons at 100 - 640 = -540.
 */
namespace Gemvault.Kit;

/// <summary>Asks whether videos may be offered.</summary>
public sealed class ConsentCard : KitCard
{
    public ConsentCard()
        : base("kit/film", "Kit_Consent_Title", "Kit_Consent_Note", 640)
    {
        Content.Children.Add(
            new Label
            {
                Key = "Kit_Consent_Text",
                FontSize = 36,
                Style = new(Ink),
                MaxWidth = ContentWidth,
                MaxHeight = 170,
                Wraps = true,
                Y = -374,
            }
        );
        AddButtons("Kit_Decline_Button", "Kit_Accept_Button");
    }
}
