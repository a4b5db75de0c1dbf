namespace Gemvault.Interface;

/// <summary>Tells the player that something is unavailable. Its text keys are the id followed by _Title and _Text.</summary>
public class NoNetConnectionPopupDisplayer : PopupPage
{
    public NoNetConnectionPopupDisplayer(string picture, string id) =>
        Children.Add(
            new PopupPanel($"{id}_Title")
            {
                Rows =
                {
                    new Sprite(picture).FitInto(200),
                    new Heading($"{id}_Text", 46),
                    new Node(),
                    new TextButton(Hue.Green, "Continue_Button") { Size = new(480, 150), clickEvent = OnClickContinueBtn },
                },
            }
        );

    public void OnClickContinueBtn() => Flow.Run(PopupManager.CloseCurrentPageAsync());
}
