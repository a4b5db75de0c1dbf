using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>A dialogue over the chapter screen. Its lines are typed out; a click completes the line or moves on.</summary>
public sealed partial class BuildStoryManager : Node
{
    private readonly Settings settings = Configs.Get<Settings>();
    private readonly Action<bool> exitStoryMode;
    private TextInfo[] textInfo = [];

    /// <summary>The index of the next line.</summary>
    private int currentText;
    private string currentTextString = "";
    private bool hideAnimation;

    /// <summary>Counts the lines typed, so that the loop of an earlier line ends.</summary>
    private int typingRun;
    private bool isSliding;

    /// <summary>Whether the dialogue is hidden, is typing a line, or shows all of it.</summary>
    public enum BuildStoryState
    {
        hide,
        typing,
        show,
    }

    public BuildStoryState textState { get; private set; }

    public void SetText(TextInfo[] textInfo) => this.textInfo = textInfo;

    /// <param name="hideAnimation">Whether it will slide out at its end, instead of vanishing.</param>
    public async Flow ShowMe(bool hideAnimation)
    {
        this.hideAnimation = hideAnimation;
        IsActive = true;
        currentText = 0;
        LoadTextInfo();
        await WhileLocked(SlideIn());
        Flow.Run(TextTyping());
    }

    public void OnClick()
    {
        if (isSliding || textState == BuildStoryState.hide)
            return;
        if (textState == BuildStoryState.typing)
        {
            ShowWholeLine();
        }
        else if (currentText >= textInfo.Length)
        {
            Flow.Run(HideMe(skipButton: false));
        }
        else
        {
            LoadTextInfo();
            Flow.Run(TextTyping());
        }
    }

    public async Flow HideMe(bool skipButton)
    {
        if (isSliding || !IsActive)
            return;
        textState = BuildStoryState.show;
        if (hideAnimation)
            await WhileLocked(SlideOut());
        IsActive = false;
        exitStoryMode(skipButton);
    }

    private void LoadTextInfo()
    {
        var line = textInfo[currentText];
        currentText++;
        ShowSpeaker(settings.characterInfo[line.characterID]);
        currentTextString = MakeRoomFor(LocalizationUtil.GetTextTableString(line.text));
    }

    private async Flow TextTyping()
    {
        int run = ++typingRun;
        textState = BuildStoryState.typing;
        for (int characterPos = 0; textState == BuildStoryState.typing && run == typingRun; characterPos++)
        {
            if (characterPos < currentTextString.Length)
                mainText.Text = currentTextString[..(characterPos + 1)];
            else
                ShowWholeLine();
            await Flow.Delay(settings.textDelay / 1000f);
        }
    }

    private void ShowWholeLine()
    {
        mainText.Text = currentTextString;
        textState = BuildStoryState.show;
    }

    private async Flow WhileLocked(Flow slide)
    {
        using var hold = ButtonBase.Hold();
        isSliding = true;
        await slide;
        isSliding = false;
    }

    /// <summary>One line: the key of its text, and its speaker's index in <see cref="Settings.characterInfo"/>.</summary>
    public sealed record TextInfo(string text, int characterID);

    /// <summary>A speaker: the key of the name, and the picture.</summary>
    public sealed record Build2CharacterInfo(string name, string sprite);

    /// <summary>The speakers and the typing speed.</summary>
    [ConfigFile("BuildStoryManager")]
    public sealed class Settings
    {
        public Build2CharacterInfo[] characterInfo = [];

        /// <summary>Milliseconds for each character.</summary>
        public int textDelay;
    }
}
