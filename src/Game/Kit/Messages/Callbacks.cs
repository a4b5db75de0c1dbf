namespace Gemvault.Kit;

/// <summary>A kit's answer without a value.</summary>
public delegate void GameSdkNoneParamVoidCallback();

/// <summary>A kit's answer with a number.</summary>
public delegate void GameSdkIntParamVoidCallback(int value);

/// <summary>A kit's answer with a flag.</summary>
public delegate void GameSdkBoolParamVoidCallback(bool flag);

/// <summary>A kit's answer with a text.</summary>
public delegate void GameSdkStringParamVoidCallback(string text);

/// <summary>A kit's answer with a flag and a number.</summary>
public delegate void GameSdkBoolIntParamVoidCallback(bool flag, int value);

/// <summary>A kit's answer with two texts.</summary>
public delegate void GameSdkStringStringParamVoidCallback(string first, string second);

/// <summary>A kit's answer with a text and a number.</summary>
public delegate void GameSdkStringIntParamVoidCallback(string text, int value);

/// <summary>A kit's answer with a text and two numbers.</summary>
public delegate void GameSdkStringIntIntParamVoidCallback(string text, int first, int second);

/// <summary>The kit's report of what an advertisement has earned.</summary>
public delegate void GameSdkAdPaidCallback(double value, string currencyCode, string adtype, string adapterName);

/// <summary>The kit's report of how far an asset pack has been delivered.</summary>
public delegate void GameSdkPADAssetStatusUpdatedCallback(
    string assetName,
    int assetStatus,
    int errorCode,
    long totalBytes,
    long bytesDownloaded,
    int transferProgressPercentage
);
