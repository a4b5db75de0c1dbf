using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>
/// Pooled short effects above the pieces. An effect is named by its file in assets/animations, optionally followed by a clip:
/// "fx/vase:2".
/// </summary>
public sealed class VFXPool : Node
{
    /// <summary>The drawing order of an obstacle's debris.</summary>
    public const int DebrisOrder = 60;

    private const string DefaultClip = "play";

    private readonly PoolSetting setting;
    private readonly Dictionary<string, Pool<Puppet>> puppets = [];
    private readonly Dictionary<string, List<Particles>> emitters = [];

    public VFXPool(PoolSetting setting)
    {
        this.setting = setting;
        Layer = Engine.Layer.VFX;
    }

    /// <summary>Plays an effect once and releases it.</summary>
    public ClipRun Play(Vector2 worldPosition, string effect, int order = 0, float rotation = 0, Layer? layer = null)
    {
        var (file, clip) = effect.Split(':') is [var before, var after] ? (before, after) : (effect, DefaultClip);
        var puppet = Take(worldPosition, file, order, rotation);
        puppet.Layer = layer;
        return puppet.Play(clip).OnEnd(() => Release(puppet));
    }

    /// <summary>Takes a puppet from the pool; the caller plays it and calls <see cref="Release"/>.</summary>
    public Puppet Take(Vector2 worldPosition, string file, int order = 0, float rotation = 0)
    {
        if (!puppets.TryGetValue(file, out var pool))
            puppets[file] = pool = new Pool<Puppet>(
                () => Make(file),
                puppet => puppet.IsActive = true,
                puppet => puppet.IsActive = false,
                puppet => puppet.Destroy(),
                setting.maxCount,
                setting.initialCount
            );
        var puppet = pool.Take();
        puppet.WorldPosition = worldPosition;
        puppet.Rotation = rotation;
        puppet.Order = order;
        return puppet;
    }

    public void Release(Puppet puppet)
    {
        puppet.Stop();
        puppets[puppet.File!].Return(puppet);
    }

    /// <summary>Emits a burst of particles, directed away from <paramref name="blast"/> if given.</summary>
    public void Burst(Vector2 worldPosition, string style, Vector2? blast = null, int? order = null)
    {
        if (!emitters.TryGetValue(style, out var all))
            emitters[style] = all = [];
        var emitter = all.Find(emitter => !emitter.IsEmitting && emitter.Alive.IsEmpty);
        if (emitter is null)
        {
            emitter = new Particles(style);
            Children.Add(emitter);
            all.Add(emitter);
        }
        else
            emitter.Restart();
        emitter.WorldPosition = worldPosition;
        emitter.Order = order;
        var offset = worldPosition - blast.GetValueOrDefault(worldPosition);
        // Styles are drawn as if everything flew up.
        emitter.Heading = offset == Vector2.Zero ? 0 : MathF.Atan2(offset.Y, offset.X) * 180 / MathF.PI - 90;
        // The piece disappears in this step, so its debris must be visible in it too.
        emitter.Step();
    }

    private Puppet Make(string file)
    {
        var puppet = new Puppet(file);
        Children.Add(puppet);
        return puppet;
    }
}
