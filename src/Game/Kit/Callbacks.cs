namespace Gemvault.Kit;

// The SDK's callback types, named after their parameters.
public delegate void GameSdkNoneParamVoidCallback();
public delegate void GameSdkIntParamVoidCallback(int value);
public delegate void GameSdkStringParamVoidCallback(string text);
public delegate void GameSdkBoolIntParamVoidCallback(bool flag, int value);
