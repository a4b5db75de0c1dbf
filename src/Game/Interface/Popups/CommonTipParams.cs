using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>What a tip bubble holds.</summary>
public enum CommonTipType
{
    CommonWord,
    Reward,
    Double,
    custom,
}

/// <summary>On which side of its target a tip bubble opens.</summary>
public enum CommonTipDir
{
    Auto,
    Up,
    Down,
}

/// <summary>One request for a tip bubble. All lengths are interface units.</summary>
public record struct CommonTipParams
{
    public CommonTipType type { get; set; }
    public string? context { get; set; }
    public CommonReward[]? rewards { get; set; }

    /// <summary>The world position that it points to, usually that of the tapped node.</summary>
    public Vector2 pos { get; set; }
    public CommonTipDir tipDir { get; set; }

    /// <summary>The tapped node; tapping it again closes the tip.</summary>
    public Node? clickObj { get; set; }
    public float offsetY { get; set; }
    public float offsetX { get; set; }
    public float extraWidth { get; set; }

    /// <summary>A bubble of the season pass has its right edge at the offset instead of its left edge.</summary>
    public bool isBattlePassAdvance { get; set; }
    public int doubleTimes { get; set; }

    /// <summary>Names a bubble registered with <see cref="PopupPages.RegisterTip"/> to use instead of the standard one.</summary>
    public string? targetTipPath { get; set; }
    public float offsetScreenWidth { get; set; }
    public bool isSingleWord { get; set; }
}
