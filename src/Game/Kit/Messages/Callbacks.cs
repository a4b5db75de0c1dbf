namespace Gemvault.Kit;

// The kit's callback types, named after their parameters.
public delegate void GameSdkNoneParamVoidCallback();
public delegate void GameSdkIntParamVoidCallback(int value);
public delegate void GameSdkBoolParamVoidCallback(bool flag);
public delegate void GameSdkStringParamVoidCallback(string text);
public delegate void GameSdkBoolIntParamVoidCallback(bool flag, int value);
public delegate void GameSdkStringStringParamVoidCallback(string first, string second);
public delegate void GameSdkStringIntParamVoidCallback(string text, int value);
public delegate void GameSdkStringIntIntParamVoidCallback(string text, int first, int second);
public delegate void GameSdkAdPaidCallback(double value, string currencyCode, string adtype, string adapterName);
public delegate void GameSdkPADAssetStatusUpdatedCallback(
    string assetName,
    int assetStatus,
    int errorCode,
    long totalBytes,
    long bytesDownloaded,
    int transferProgressPercentage
);
