// Stub: sends nothing and never calls back.

namespace Gemvault.Kit;

/// <summary>The service that keeps rankings and announces events. Without the kit it never answers.</summary>
public static class RemoteDataSdk
{
    public static void PostUserData(
        GameSdkNoneParamVoidCallback? callback,
        string uid,
        string data,
        string properties,
        string name,
        string avatar,
        Dictionary<string, string> rankparams
    ) { }
}
