using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// A cut-out animation: a tree of sprites moved by named clips. Without a file in assets/animations it is a single picture that plays
/// the <see cref="Motion"/> presets.
/// </summary>
public partial class Puppet : Node
{
    private readonly List<Limb> limbs = [];
    private PuppetData data = PuppetData.Empty;
    private string? file;

    public Puppet() => Build();

    /// <param name="file">Name in assets/animations, or in assets/art when there is no such file.</param>
    public Puppet(string? file) => File = file;

    /// <summary>The name of its animation file or picture. Setting it rebuilds the puppet in its rest pose.</summary>
    public string? File
    {
        get => file;
        set
        {
            file = value;
            Data = Load(value);
        }
    }

    /// <summary>Its parts and clips. Setting it stops all clips, as <see cref="Stop()"/> does.</summary>
    public PuppetData Data
    {
        get => data;
        set
        {
            data = value;
            Build();
        }
    }

    /// <summary>The picture of its first part, shown while no clip overrides it.</summary>
    public string? Picture
    {
        get => limbs.Count > 1 ? limbs[1].Picture : null;
        set
        {
            if (limbs.Count > 1)
                limbs[1].Picture = value;
            else
                Data = PuppetData.Of(value, Stage.Current.Platform.Assets);
        }
    }

    /// <summary>Finds a part by name. Children added to it move with it and are drawn between it and the next part.</summary>
    public Sprite Part(string name) => FindLimb(name).Sprite;

    /// <summary>Sets the picture that a part shows while no clip overrides it.</summary>
    public void SetPartPicture(string part, string? picture) => FindLimb(part).Picture = picture;

    protected internal override void PivotChanged()
    {
        if (limbs.Count > 0)
            limbs[0].Sprite.Position = RootPosition;
    }

    /// <summary>The position of the root part, which keeps the parts within the bounds when the pivot changes.</summary>
    private Vector2 RootPosition => (data.Pivot - Pivot) * data.Size;

    private PuppetData Load(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return PuppetData.Empty;
        var assets = Stage.Current.Platform.Assets;
        var log = Stage.Current.Log;
        try
        {
            if (assets.Puppet(name) is { } found)
                return found;
        }
        catch (Exception error) when (error is not DamagedFileException)
        {
            log.Error($"animations/{name}.json: {error.Message}");
        }
        if (assets.Picture(name) is null)
            log.WarnOnce($"There is neither an animation nor a picture \"{name}\".");
        return PuppetData.Of(name, assets);
    }

    private void Build()
    {
        Stop();
        if (limbs.Count > 0)
            limbs[0].Sprite.Destroy();
        limbs.Clear();
        foreach (var part in data.Parts)
        {
            var limb = new Limb(part);
            Node parent = limbs.Count == 0 ? this : limbs[part.Parent].Sprite;
            parent.Children.Add(limb.Sprite);
            limbs.Add(limb);
        }
        Size = data.Size;
        Pivot = data.Pivot;
    }

    private Limb FindLimb(string name)
    {
        foreach (var limb in limbs)
            if (limb.Sprite.Name == name)
                return limb;
        Stage.Current.Log.WarnOnce($"The puppet \"{file}\" has no part \"{name}\".");
        var placeholder = new Limb(new PuppetPart(name, null));
        limbs[0].Sprite.Children.Add(placeholder.Sprite);
        limbs.Add(placeholder);
        return placeholder;
    }
}
