namespace Gemvault.Foundation;

/// <summary>The lists of names, pictures and frames that made-up opponents are dealt from.</summary>
public sealed class RobotInfoConfigSO
{
    /// <summary>Names of the files with the lists.</summary>
    public string[] robotNameAsset = [];
    public string duelRobotNameAsset = "";
}
