using System.Collections.Frozen;

namespace Gemvault.Foundation;

/// <summary>The piece ids that code refers to, the game's version and its external addresses.</summary>
public static class Constants
{
    public const int PieceNoneId = 0;
    public const int PieceRedId = 1;
    public const int PieceYellowId = 2;
    public const int PieceBlueId = 3;
    public const int PieceGreenId = 4;
    public const int PiecePurpleId = 5;
    public const int PieceCrateId = 101;
    public const int PieceGrassId = 102;
    public const int PieceRefrigeratorId = 103;
    public const int PieceLawnId = 109;
    public const int PieceBirdId = 112;
    public const int PiecePotFlowerId = 122;
    public const int PieceFlowerFieldId = 123;
    public const int PieceFlyBombId = 1001;
    public const int PieceBombId = 1002;
    public const int PieceHRocketId = 1003;
    public const int PieceVRocketId = 1004;
    public const int PieceRainbowId = 1005;
    public const int PieceLightningId = 2001;
    public const int PieceCoinId = 9999;

    /// <summary>Not a piece: the key under which a level's statistics count the fly-bombs created.</summary>
    public const int PieceGenerateFlyBomb = 2002;

    public static readonly FrozenSet<int> BasicPieceIds = FrozenSet.ToFrozenSet([
        PieceRedId,
        PieceYellowId,
        PieceBlueId,
        PieceGreenId,
        PiecePurpleId,
    ]);
    public static readonly FrozenSet<int> PowerupPieceIds = FrozenSet.ToFrozenSet([
        PieceFlyBombId,
        PieceBombId,
        PieceHRocketId,
        PieceVRocketId,
        PieceRainbowId,
    ]);
    public static readonly FrozenSet<int> BottomPieceIds = FrozenSet.ToFrozenSet([PieceGrassId, PieceFlowerFieldId]);

    /// <summary>The bounds of the streak box, in world units.</summary>
    public static readonly Box StreakBoxBound = new(new(-2.83f, -2.41f), new(-2.83f + 4.72f, -2.41f + 4.04f));

    /// <summary>The version shown to players, as "major.minor".</summary>
    public static string Version => typeof(Constants).Assembly.GetName().Version!.ToString(2);

    public static string TermsOfUseUrl => Addresses.TermsOfUseUrl;
    public static string PrivacyPolicyUrl => Addresses.PrivacyPolicyUrl;
    public static string GooglePlayUrl => Addresses.GooglePlayUrl;
    public static string SupportEmail => Addresses.SupportEmail;

    private static ExternalLinks Addresses => Configs.Get<ExternalLinks>();

    /// <summary>External URLs and the support address. The button of an empty one is hidden.</summary>
    [ConfigFile(nameof(Constants))]
    public sealed class ExternalLinks
    {
        public string TermsOfUseUrl = "";
        public string PrivacyPolicyUrl = "";
        public string GooglePlayUrl = "";
        public string SupportEmail = "";
    }
}
