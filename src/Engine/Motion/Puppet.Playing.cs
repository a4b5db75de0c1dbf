namespace Gemvault.Engine;

// Clip playback. A clip on a higher track overrides the lower tracks in the channels that it animates.
public partial class Puppet
{
    private readonly List<List<ClipRun>> tracks = [];
    private ClipRun? interruption;
    private ClipRun? reusedRun;

    /// <summary>The clip on the first track, if there is one.</summary>
    public ClipRun? Current => CurrentOn(0);

    /// <summary>True if the clip on the first track has played to the end, or there is none.</summary>
    public bool HasEnded => Current?.HasEnded ?? true;

    internal bool IsScheduled { get; set; }

    /// <summary>True while a clip is playing or queued.</summary>
    internal bool IsMoving => tracks.Exists(static runs => runs.Count > 1 || runs.Count == 1 && !runs[0].IsFinished);

    /// <summary>The clip on a track, if there is one.</summary>
    public ClipRun? CurrentOn(int track) => track < tracks.Count && tracks[track].Count > 0 ? tracks[track][0] : null;

    /// <summary>Plays a clip, replacing all others on its track. An unknown clip logs a warning and ends in the next step.</summary>
    public ClipRun Play(string clip, bool loop = false, float start = 0, int track = 0)
    {
        var run = new ClipRun(FindClip(clip), loop, start, null, null, Burst);
        ReplaceTrack(track, run);
        return run;
    }

    /// <summary>Like <see cref="Play"/>, for a clip that nothing waits for. It makes no garbage; use it on one track only.</summary>
    /// <param name="loopSeconds">It starts a new loop only within this time.</param>
    public void PlayReusing(string clip, float loopSeconds = 0, int track = 0)
    {
        reusedRun ??= new ClipRun(FindClip(clip), false, 0, null, null, Burst);
        if (CurrentOn(track) == reusedRun)
        {
            ResetChannels(reusedRun.Clip);
            tracks[track].RemoveAt(0);
        }
        reusedRun.Rewind(FindClip(clip), loopSeconds);
        ReplaceTrack(track, reusedRun);
    }

    /// <summary>
    /// Queues a clip after the last one on its track: at that one's end, or <paramref name="delay"/> seconds after its start.
    /// </summary>
    public ClipRun Queue(string clip, bool loop = false, float? delay = null, int track = 0) =>
        CurrentOn(track) is null
            ? Play(clip, loop, 0, track)
            : Add(new ClipRun(FindClip(clip), loop, 0, delay, tracks[track][^1], Burst), track);

    /// <summary>
    /// Plays a clip once in place of the first track's loop, which then starts again; does nothing unless a loop is playing. It makes
    /// no garbage, so it suits the acts of something at rest.
    /// </summary>
    public void InterruptLoop(string clip)
    {
        if (Current is not { Loops: true } loop)
            return;
        ResetChannels(loop.Clip);
        loop.Rewind(loop.Clip, float.PositiveInfinity);
        interruption ??= new ClipRun(loop.Clip, false, 0, null, null, Burst);
        interruption.Rewind(FindClip(clip), 0);
        tracks[0].Insert(0, interruption);
        ApplyPose();
    }

    /// <summary>Stops all clips and restores the rest pose. Waiting flows continue, but handlers are not called.</summary>
    public void Stop()
    {
        for (int i = 0; i < tracks.Count; i++)
            Stop(i);
    }

    /// <summary>Stops the clips of one track and resets the channels that they animated.</summary>
    public void Stop(int track)
    {
        if (track >= tracks.Count)
            return;
        var before = tracks[track] is [var only] ? new ReadOnlySpan<ClipRun>(in only) : tracks[track].ToArray();
        tracks[track].Clear();
        foreach (var run in before)
        {
            ResetChannels(run.Clip);
            run.Drop();
        }
    }

    private protected override void OnLifecycleChanged()
    {
        // Flows that wait for a destroyed puppet continue in the next step, not in the middle of Destroy.
        if (IsShown || IsDestroyed)
            Stage!.Puppets.Add(this);
    }

    internal void Advance()
    {
        for (int i = 0; i < tracks.Count; i++)
        {
            CurrentOn(i)?.Advance(Stage!.Clock.Delta);
            StartQueuedIfDue(tracks[i]);
        }
        ApplyPose();
    }

    private void StartQueuedIfDue(List<ClipRun> runs)
    {
        if (runs.Count < 2 || !runs[1].IsDueAfter(runs[0]))
            return;
        var before = runs[0];
        runs.RemoveAt(0);
        ResetChannels(before.Clip);
        before.Replace();
    }

    private void ReplaceTrack(int track, ClipRun next)
    {
        while (tracks.Count <= track)
            tracks.Add([]);
        var before = tracks[track] is [var only] ? new ReadOnlySpan<ClipRun>(in only) : tracks[track].ToArray();
        tracks[track].Clear();
        foreach (var run in before)
            ResetChannels(run.Clip);
        Add(next, track);
        ApplyPose();
        foreach (var run in before)
            run.Replace();
    }

    private ClipRun Add(ClipRun run, int track)
    {
        tracks[track].Add(run);
        if (IsShown)
            Stage!.Puppets.Add(this);
        return run;
    }

    private Clip FindClip(string name)
    {
        var stage = Stage.Current;
        if (data.Clips.TryGetValue(name, out var clip) || stage.Platform.Assets.Motions.TryGetValue(name, out clip))
            return clip;
        stage.Log.WarnOnce($"The puppet \"{file}\" has no clip \"{name}\".");
        return Clip.Missing(name);
    }

    private void Burst(int part, string particles) => Particles.PlayReusing(particles, limbs[part].Sprite);

    private void ApplyPose()
    {
        foreach (var runs in tracks)
        {
            if (runs.Count == 0 || runs[0].Loops && Stage is { Platform.HasDisplay: false })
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

    private void ResetChannels(Clip clip)
    {
        foreach (var track in clip.Tracks)
            limbs[track.Part].Reset(track.Channel);
    }
}
