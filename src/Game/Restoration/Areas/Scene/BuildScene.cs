using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>Draws an area from its bundle and layout: the background, the buildings and the life around them.</summary>
public sealed class BuildScene : Node
{
    private readonly Node canvas = new();
    private readonly Puppet sceneSkeleton = new();
    private readonly Node ambience = new();
    private readonly List<BuildArea> areaList = [];
    private BuildSceneInfo layout;
    private int sortingOrder;

    public BuildScene()
    {
        Fill = Vector2.Zero;
        canvas.Children.Add([sceneSkeleton, ambience]);
        Children.Add(canvas);
    }

    /// <param name="reviewMode">Shows every building complete and without a button.</param>
    public void LoadBuildScene(AssetBundle bundle, BuildSceneInfo sceneInfo, bool reviewMode)
    {
        UnloadMe();
        layout = sceneInfo;
        sceneSkeleton.File = bundle.LoadAsset(sceneInfo.assetName);
        sceneSkeleton.Play("animation", loop: true);
        while (areaList.Count < sceneInfo.areaCnt)
            areaList.Add(new BuildArea());
        foreach (var extra in areaList.Skip(sceneInfo.areaCnt))
            extra.BuildButton?.IsActive = false;

        var life = AreaLife.Of(sceneInfo.AreaNumber);
        var layers = SplitIntoLayers(sceneInfo);
        layers[0].Children.Add(new Sky(life.clouds, life.cloudAlpha, life.birds));
        for (int i = 0; i < sceneInfo.areaCnt; i++)
        {
            var info = sceneInfo.buildings[i];
            areaList[i].Reparent(layers.FindLast(layer => layer.Name == info.transformParent) ?? canvas, keepWorldTransform: false);
            areaList[i].Position = sceneSkeleton.Part(info.boneName).Position;
            areaList[i].Emitters = [.. life.particles.Where(emitter => emitter.building == i + 1)];
            areaList[i].LoadMe(i, bundle, info, reviewMode);
        }
        AddAmbience(life);
    }

    /// <summary>Empties the view. The buildings are kept for the next load.</summary>
    public void UnloadMe()
    {
        foreach (var area in areaList)
        {
            area.UnloadMe();
            area.Reparent(canvas, keepWorldTransform: false);
        }
        sceneSkeleton.File = null;
        ambience.Children.Clear();
    }

    public int AvailableBuildCount() => areaList.Count(area => area.IsActive && area.CanBuild);

    /// <summary>Of the views under one parent, the one with the higher value is in front.</summary>
    public void SetSortingOrder(int value)
    {
        sortingOrder = value;
        Index = Parent!.Children.OfType<BuildScene>().Count(view => view.sortingOrder < value);
    }

    public void SetTransparent(float alpha) => sceneSkeleton.Alpha = alpha;

    public Flow TweenTransparent(float duration) => sceneSkeleton.FadeTo(1, duration);

    public void ResetAll()
    {
        foreach (var area in areaList.Where(area => area.IsActive))
            area.ResetMe();
        UserDataManager.SaveToFile();
    }

    public void BuildAll_Test()
    {
        foreach (var area in areaList.Where(area => area.IsActive))
            Flow.Run(area.DoBuild(null));
        UserDataManager.SaveToFile();
    }

    /// <summary>Writes the layout of what is drawn to the data folder.</summary>
    public void SaveBuildScene(string? fileName)
    {
        var drawn = layout with { areaCnt = areaList.Count, buildings = [.. areaList.Select(area => area.SaveMe())] };
        Stage!.Platform.Data.Write(fileName ?? "buildSceneTest.txt", Json.Write(drawn));
    }

    /// <summary>Scales the area to cover the screen.</summary>
    protected override void OnResized() => canvas.UniformScale = MathF.Max(Width / Screen.Width, Height / Screen.ReferenceHeight);

    /// <summary>Adds one layer over the background picture and one over each separator, all with the background's origin.</summary>
    private List<Node> SplitIntoLayers(BuildSceneInfo sceneInfo)
    {
        var layers = new List<Node>();
        foreach (string slotName in (sceneInfo.SeparatorName ?? []).Take(sceneInfo.SeparatorCount).Prepend("back"))
        {
            var slot = sceneSkeleton.Part(slotName);
            var layer = new Node { Name = $"Part[{layers.Count}]", Position = -slot.Position };
            slot.Children.Add(layer);
            layers.Add(layer);
        }
        return layers;
    }

    private void AddAmbience(AreaLife.Area life)
    {
        ambience.Children.Add(life.butterflies.Select((flower, i) => new Butterfly(FromTopLeft.OfScreen(flower.X, flower.Y), i)));
        foreach (var emitter in life.particles.Where(emitter => emitter.building == 0))
            ambience.Children.Add(new Particles(emitter.style) { Position = FromTopLeft.OfScreen(emitter.at.X, emitter.at.Y) });
    }
}
