using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Restoration;

// What the developer buttons call.
public sealed partial class BuildManager
{
    public void ResetAll() => mainScene.ResetAll();

    /// <summary>Builds the next stage of every building for free.</summary>
    public void BuildAllButton() => mainScene.BuildAll_Test();

    /// <summary>Writes the layout of the current area to the data folder.</summary>
    public void SaveBuildScene() => mainScene.SaveBuildScene($"{areaInfo2.areaInfos[CurrentIndex].configName}.json");

    public void PrevButton()
    {
        if (UserDataManager.CurrentSceneID <= 1)
            return;
        UserDataManager.PrevScene_Test();
        Flow.Run(LoadCurrentScene());
    }

    public void LastScene()
    {
        UserDataManager.LastScene_Test();
        Flow.Run(LoadCurrentScene());
    }

    private async Flow LoadCurrentScene()
    {
        using var hold = ButtonBase.Hold();
        await LoadNewScene(UserDataManager.CurrentSceneID);
        RefreshHome();
    }
}
