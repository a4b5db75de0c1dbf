namespace Gemvault.Pieces;

/// <summary>
/// Short effects over the pieces, used again and again. An effect is named by its file in assets/animations; of several clips in one
/// file the name tells which: "fx/vase:2".
/// </summary>
public sealed class VFXPool : Node
{
    private const string UsualClip = "play";

    private readonly Dictionary<string, Pool<Puppet>> puppets = [];
    private readonly Dictionary<string, List<Particles>> clouds = [];

    public VFXPool() => Layer = Engine.Layer.VFX;

    /// <summary>Plays an effect once; the answer tells of its events and its end.</summary>
    public ClipRun Play(Vector2 worldPosition, string effect, int order = 0, float rotation = 0, Layer? layer = null)
    {
        var (file, clip) = effect.Split(':') is [var before, var behind] ? (before, behind) : (effect, UsualClip);
        var puppet = Take(worldPosition, file, order, rotation);
        puppet.Layer = layer;
        return puppet.Play(clip).OnEnd(() => Release(puppet));
    }

    /// <summary>Lends an effect to somebody who moves it himself and gives it back.</summary>
    public Puppet Take(Vector2 worldPosition, string file, int order = 0, float rotation = 0)
    {
        if (!puppets.TryGetValue(file, out var pool))
            puppets[file] = pool = new Pool<Puppet>(() => Make(file), puppet => puppet.IsActive = true, puppet => puppet.IsActive = false);
        var puppet = pool.Take();
        (puppet.WorldPosition, puppet.Rotation, puppet.Order) = (worldPosition, rotation, order);
        return puppet;
    }

    public void Release(Puppet puppet)
    {
        puppet.Stop();
        puppets[puppet.File!].Return(puppet);
    }

    /// <summary>Lets a cloud of little pictures burst at a place; what a blast throws flies away from the blast.</summary>
    public void Burst(Vector2 worldPosition, string style, Vector2? blast = null)
    {
        if (!clouds.TryGetValue(style, out var all))
            clouds[style] = all = [];
        var cloud = all.Find(cloud => !cloud.IsEmitting && cloud.Living.IsEmpty);
        if (cloud is null)
            Children.Add(cloud = new Particles(style));
        else
            cloud.Restart();
        if (!all.Contains(cloud))
            all.Add(cloud);
        cloud.WorldPosition = worldPosition;
        var way = worldPosition - blast.GetValueOrDefault(worldPosition);
        // Styles are drawn as if everything flew up.
        cloud.Heading = way == Vector2.Zero ? 0 : MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90;
        // What bursts is gone in this very step, and so its pieces are there at once.
        cloud.Step();
    }

    private Puppet Make(string file)
    {
        var puppet = new Puppet(file);
        Children.Add(puppet);
        return puppet;
    }
}
