// Stub: sends nothing and never calls back.

namespace Gemvault.Kit;

/// <summary>The client of the server that stores rankings and announces events.</summary>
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
