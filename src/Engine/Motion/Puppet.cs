using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// An animated thing: parts that are ordinary sprites, moved by named clips. What has no file in assets/animations is a single
/// picture that moves by the ready motions.
/// </summary>
public partial class Puppet : Node
{
    private readonly List<Limb> limbs = [];
    private PuppetData data = PuppetData.Nothing;
    private string? file;

    public Puppet() => Build();

    /// <param name="file">Name in assets/animations, or in assets/art when there is no such file.</param>
    public Puppet(string? file) => File = file;

    /// <summary>The file that it is made of. Another one makes another puppet of it, at rest.</summary>
    public string? File
    {
        get => file;
        set
        {
            file = value;
            Data = Load(value);
        }
    }

    /// <summary>What it is made of. Setting it ends all clips, and nobody who waited for them is called.</summary>
    public PuppetData Data
    {
        get => data;
        set
        {
            data = value;
            Build();
        }
    }

    /// <summary>The picture of its first part. Clips that show others come back to it.</summary>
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

    /// <summary>A part by its name: to follow, or to put other things on, which then lie between it and the next part.</summary>
    public Sprite Part(string name) => FindLimb(name).Sprite;

    /// <summary>Gives a part another picture. Clips that show others come back to it.</summary>
    public void Dress(string part, string? picture) => FindLimb(part).Picture = picture;

    protected internal override void PivotChanged()
    {
        if (limbs.Count > 0)
            limbs[0].Sprite.Position = WholePlace;
    }

    /// <summary>Its parts stay where they were laid out, also when it is held by another point.</summary>
    private Vector2 WholePlace => (data.Pivot - Pivot) * data.Size;

    private PuppetData Load(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return PuppetData.Nothing;
        var (assets, log) = (Stage.Current.Platform.Assets, Stage.Current.Log);
        try
        {
            if (assets.Puppet(name) is { } found)
                return found;
        }
        catch (Exception error)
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
            (limbs.Count == 0 ? this : limbs[part.On].Sprite as Node).Children.Add(limb.Sprite);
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
        var made = new Limb(new PuppetPart(name, null));
        limbs[0].Sprite.Children.Add(made.Sprite);
        limbs.Add(made);
        return made;
    }
}
