using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The lessons of the home screen, each a row of steps.</summary>
public sealed class GuideConfigSO
{
    public Dictionary<GuideModelKey, GuideConfigData[]> allGuideInfo = [];

    /// <summary>A step of a lesson; an arrow and nothing else where there is no such lesson.</summary>
    public GuideConfigData GetGuideConfigDataByKey(GuideModelKey key, int stepIndex) =>
        allGuideInfo.TryGetValue(key, out var steps) ? steps[stepIndex] : new();
}

public enum GuideType
{
    ArrowType,
    NoArrow,
}

/// <summary>Where an arrow points, seen from the thing that it points at.</summary>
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

/// <summary>One step: what points at the thing that it is about, and what is said.</summary>
public sealed class GuideConfigData
{
    public GuideType guideType;
    public ArrowDir arrowDir;

    /// <summary>The arrow's and the text's place beside the thing.</summary>
    public Vector3 offsetPos,
        textOffsetPos;
    public bool hasTextTip;
    public string textKey = "";

    /// <summary>The size of the text's bubble; 0 for its own one.</summary>
    public Vector2 textRectSize;

    /// <summary>Nothing goes dark, and whatever the player does ends it.</summary>
    public bool isLeakGuide;

    /// <summary>It is not remembered, and comes again.</summary>
    public bool canRepeat;

    /// <summary>The popup that it belongs to; empty for the home screen itself.</summary>
    public string popName = "";

    /// <summary>The picture that darkens everything else; empty for the usual shade.</summary>
    public string maskSprite = "";

    public string PopupName => popName.Length > 0 ? popName : "Home";
}
