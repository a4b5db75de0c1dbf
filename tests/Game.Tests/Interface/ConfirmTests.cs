/*
 * Asks questions through PopupManager and answers them by button or Back key. The dialog is used
 * again for each question, so its texts and callbacks must come from the newest parameters alone.
 */
namespace Gemvault.Interface.Tests;

/// <summary>The confirmation dialog.</summary>
public sealed class ConfirmTests : PopupFixture
{
    [Fact]
    public void A_question_keeps_nothing_of_the_one_before()
    {
        Ask(
            new()
            {
                type = ConfirmType.OneRedBtn,
                title = "Leaving?",
                content = "All is saved.",
                okBtnTex = "Quit",
            }
        );
        Assert.Contains("Quit", driver.Texts);
        Assert.DoesNotContain("No", driver.Texts);
        driver.Press(Key.Back);
        driver.Seconds(0.3f);
        Assert.Equal("Home", Top);

        // Title and button texts are left out on purpose: the defaults must return in place of
        // "Leaving?" and "Quit".
        Ask(new() { type = ConfirmType.TwoBtn, content = "Keep the changes?" });
        Assert.Equal(["Just a moment", "Keep the changes?", "No", "Yes"], driver.Texts.Order(StringComparer.Ordinal).Order());
    }

    [Theory]
    [InlineData("Yes", "ok")]
    [InlineData("No", "cancel")]
    [InlineData(null, "cancel")]
    public void Each_way_out_gives_its_answer_once_and_closes(string? button, string expected)
    {
        // A list, not a flag, so that a callback that runs twice is noticed.
        var answers = new List<string>();
        Ask(
            new()
            {
                content = "?",
                okCall = () => answers.Add("ok"),
                cancelCall = () => answers.Add("cancel"),
            }
        );
        // Null stands for the Back key, which must answer like "No".
        if (button is null)
            driver.Press(Key.Back);
        else
            driver.Tap(button);
        driver.Seconds(0.3f);
        Assert.Equal([expected], answers);
        Assert.Equal("Home", Top);
    }

    private void Ask(ConfirmPopupParams question)
    {
        PopupManager.ShowConfirmPopup(question);
        driver.Seconds(0.3f);
    }
}
