namespace Gemvault.Foundation;

/// <summary>Which files hold the names of computer-controlled opponents.</summary>
public sealed class RobotInfoConfigSO
{
    /// <summary>File names of <see cref="RobotNames"/> lists.</summary>
    public string[] robotNameAsset = [];
    public string duelRobotNameAsset = "";
}

/// <summary>One list of opponents' names.</summary>
public sealed class RobotNames : List<string>;
