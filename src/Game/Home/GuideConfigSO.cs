using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The home screen's tutorials, each a list of steps.</summary>
public sealed class GuideConfigSO
{
    public Dictionary<GuideModelKey, GuideConfigData[]> allGuideInfo = [];

    /// <summary>A tutorial step; a default step (only an arrow) for an unknown tutorial.</summary>
    public GuideConfigData GetGuideConfigDataByKey(GuideModelKey key, int stepIndex) =>
        allGuideInfo.TryGetValue(key, out var steps) ? steps[stepIndex] : new();
}

/// <summary>Whether a tutorial step shows an arrow.</summary>
public enum GuideType
{
    ArrowType,
    NoArrow,
}

/// <summary>The direction in which a tutorial arrow points.</summary>
public enum ArrowDir
{
    Up,
    Down,
    Left,
    Right,
    LeftDown,
    RightDown,
    LeftUp,
    RightUp,
}

/// <summary>One tutorial step: its arrow, text and mask.</summary>
public sealed class GuideConfigData
{
    public GuideType guideType;
    public ArrowDir arrowDir;

    /// <summary>The arrow's offset from the target.</summary>
    public Vector3 offsetPos;

    /// <summary>The text bubble's offset from the screen's centre line, at the target's height.</summary>
    public Vector3 textOffsetPos;
    public bool hasTextTip;
    public string textKey = "";

    /// <summary>The size of the text bubble; zero fits it to the text.</summary>
    public Vector2 textRectSize;

    /// <summary>The step has no mask, and any input ends it.</summary>
    public bool isLeakGuide;

    /// <summary>The step is not saved as complete, so it can be shown again.</summary>
    public bool canRepeat;

    /// <summary>The popup on which the step is shown; empty for the home screen.</summary>
    public string popName = "";

    /// <summary>The mask's picture; empty for the plain dark mask.</summary>
    public string maskSprite = "";

    public string PopupName => popName.Length > 0 ? popName : "Home";
}
