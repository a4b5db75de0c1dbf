/*
 * Keys the entries of guideModelData in the save data, so a changed member can lose touch with
 * progress that is already saved.
 */
namespace Gemvault.Player;

/// <summary>The tutorials whose progress is saved.</summary>
public enum GuideModelKey
{
    Profile,
    CollectEvent,
    BattlePassGuide1,
    BattlePassGuide2,
    OneVSOneGuide,
    BuildHome,
    BuildFirstScene,
    StartPropGuide,
    LevelPropGuide,
    CaveVentureGuide,
    PowerupClickGuide,
    PowerupSwapGuide,
    SuperRainbowIconGuide,
    SuperRainbowGuide2,
    BuildGuide2,
    CardCollect,
}
