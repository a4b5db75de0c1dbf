namespace Gemvault.Kit;

// The shapes in which the kit answers, named after what they carry.
public delegate void GameSdkNoneParamVoidCallback();
public delegate void GameSdkIntParamVoidCallback(int value);
public delegate void GameSdkStringParamVoidCallback(string text);
public delegate void GameSdkBoolIntParamVoidCallback(bool flag, int value);
