namespace Gemvault.Engine;

// Which clips it plays. Clips on a higher track take over what they change from those below.
public partial class Puppet
{
    private readonly List<List<ClipRun>> tracks = [];

    /// <summary>The clip on the first track, if there is one.</summary>
    public ClipRun? Current => On(0);

    /// <summary>True when the clip on the first track has been played through, or there is none.</summary>
    public bool HasEnded => Current?.HasEnded ?? true;

    internal bool IsListed { get; set; }

    /// <summary>True as long as there will be more to see.</summary>
    internal bool IsMoving => tracks.Exists(static runs => runs.Count > 1 || runs.Count == 1 && !runs[0].IsAtRest);

    /// <summary>The clip on a track, if there is one.</summary>
    public ClipRun? On(int track) => track < tracks.Count && tracks[track].Count > 0 ? tracks[track][0] : null;

    /// <summary>Plays a clip in place of all others on its track. One that does not exist ends in the next step.</summary>
    public ClipRun Play(string clip, bool loop = false, float start = 0, int track = 0)
    {
        while (tracks.Count <= track)
            tracks.Add([]);
        var before = tracks[track].ToArray();
        tracks[track].Clear();
        foreach (var run in before)
            Rest(run.Clip);
        var next = Add(clip, loop, start, null, track);
        Pose();
        foreach (var run in before)
            run.Replace();
        return next;
    }

    /// <summary>Plays a clip behind the last one on its track: at its end, or so many seconds after its beginning.</summary>
    public ClipRun Queue(string clip, bool loop = false, float? delay = null, int track = 0) =>
        On(track) is null ? Play(clip, loop, 0, track) : Add(clip, loop, 0, delay, track);

    /// <summary>Ends all clips and goes to rest. Flows that wait for them go on, nobody else is told.</summary>
    public void Stop()
    {
        for (int i = 0; i < tracks.Count; i++)
            Stop(i);
    }

    /// <summary>Ends the clips of one track, and gives back what they had taken over.</summary>
    public void Stop(int track)
    {
        if (track >= tracks.Count)
            return;
        var before = tracks[track].ToArray();
        tracks[track].Clear();
        foreach (var run in before)
        {
            Rest(run.Clip);
            run.Drop();
        }
    }

    private protected override void LifeChanged()
    {
        // Flows that wait for a destroyed puppet go on in the next step, and not in the midst of the destruction.
        if (IsShown || IsDestroyed)
            Stage!.Puppets.Add(this);
    }

    internal void Advance()
    {
        for (int i = 0; i < tracks.Count; i++)
        {
            On(i)?.Advance(Stage!.Clock.Delta);
            TakeNext(tracks[i]);
        }
        Pose();
    }

    private void TakeNext(List<ClipRun> runs)
    {
        if (runs.Count < 2 || !runs[1].IsDueAfter(runs[0]))
            return;
        var before = runs[0];
        runs.RemoveAt(0);
        Rest(before.Clip);
        before.Replace();
    }

    private ClipRun Add(string name, bool loop, float start, float? delay, int track)
    {
        var stage = Stage.Current;
        if (!data.Clips.TryGetValue(name, out var clip) && !stage.Platform.Assets.Motions.TryGetValue(name, out clip))
        {
            stage.Log.WarnOnce($"The puppet \"{file}\" has no clip \"{name}\".");
            clip = Clip.Missing(name);
        }
        var run = new ClipRun(clip, loop, start, delay, tracks[track].LastOrDefault(), Burst);
        tracks[track].Add(run);
        if (IsShown)
            stage.Puppets.Add(this);
        return run;
    }

    private void Burst(int part, string particles) => Particles.Play(particles, limbs[part].Sprite);

    private void Pose()
    {
        foreach (var runs in tracks)
        {
            if (runs.Count == 0)
                continue;
            float time = runs[0].Time;
            foreach (var track in runs[0].Clip.Tracks)
            {
                var limb = limbs[track.Part];
                if (track.Channel == Channel.Picture)
                    limb.Sprite.Picture = track.PictureAt(time) ?? limb.Picture;
                else
                    limb.Set(track.Channel, track.At(time));
            }
        }
    }

    private void Rest(Clip clip)
    {
        foreach (var track in clip.Tracks)
            limbs[track.Part].Rest(track.Channel);
    }
}
