using System.Collections.Frozen;

namespace Gemvault.Foundation;

/// <summary>The piece ids that code names; every other kind is known by its registry entry alone.</summary>
public static class Constants
{
    public const int PieceNoneId = 0,
        PieceRedId = 1,
        PieceYellowId = 2,
        PieceBlueId = 3,
        PieceGreenId = 4,
        PiecePurpleId = 5,
        PieceCrateId = 101,
        PieceGrassId = 102,
        PieceRefrigeratorId = 103,
        PieceLawnId = 109,
        PieceBirdId = 112,
        PiecePotFlowerId = 122,
        PieceFlowerFieldId = 123,
        PieceFlyBombId = 1001,
        PieceBombId = 1002,
        PieceHRocketId = 1003,
        PieceVRocketId = 1004,
        PieceRainbowId = 1005,
        PieceLightningId = 2001,
        PieceCoinId = 9999;

    /// <summary>Not a piece: the level's record counts every fly-bomb that comes into being under this number.</summary>
    public const int PieceGenerateFlyBomb = 2002;

    public static readonly FrozenSet<int> BasicPieceIds = FrozenSet.ToFrozenSet([1, 2, 3, 4, 5]);
    public static readonly FrozenSet<int> PowerupPieceIds = FrozenSet.ToFrozenSet([1001, 1002, 1003, 1004, 1005]);
    public static readonly FrozenSet<int> BottomPieceIds = FrozenSet.ToFrozenSet([PieceGrassId, PieceFlowerFieldId]);

    /// <summary>Where the streak box stands, in world units.</summary>
    public static readonly Box StreakBoxBound = new(new(-2.83f, -2.41f), new(-2.83f + 4.72f, -2.41f + 4.04f));

    /// <summary>The version of the game, as players know it.</summary>
    public static string Version => typeof(Constants).Assembly.GetName().Version!.ToString(2);

    public static string TermsOfUseUrl => Addresses.TermsOfUseUrl;
    public static string PrivacyPolicyUrl => Addresses.PrivacyPolicyUrl;
    public static string GooglePlayUrl => Addresses.GooglePlayUrl;
    public static string SupportEmail => Addresses.SupportEmail;

    private static AddressBook Addresses => Configs.Get<AddressBook>();

    /// <summary>Addresses outside the game. An empty one leads nowhere, and its button is not shown.</summary>
    [ConfigFile(nameof(Constants))]
    public sealed class AddressBook
    {
        public string TermsOfUseUrl = "",
            PrivacyPolicyUrl = "",
            GooglePlayUrl = "",
            SupportEmail = "";
    }
}
