/*
 * The node starts inactive, with rays, dog and ribbon hung on parts of one animated puppet so that
 * they move with it. ShowMe activates it, plays the puppet's clip once while the dog loops, and
 * hides it again. Its flow completes only after that, so a caller can await the whole celebration.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Restoration;

/// <summary>The congratulation over a finished area or chapter: fireworks, a ribbon and the cheering dog.</summary>
public sealed class BuildCongratsDisplayer : Node
{
    private readonly Puppet characterSkeleton = new("areas/congratulation");
    private readonly Puppet dog = new("character/helper");

    public BuildCongratsDisplayer()
    {
        Fill = Vector2.Zero;
        IsActive = false;
        characterSkeleton.Part("rays").Children.Add(new Rays(12, 620, Theme.GlowGold.WithAlpha(0.8f)));
        characterSkeleton.Part("dog").Children.Add(dog);
        characterSkeleton.Part("title").Children.Add(new Ribbon(Hue.Purple, "BuildPage_Done_Title") { Size = new(860, 174) });
        Children.Add(characterSkeleton);
    }

    /// <summary>A place in the middle for a picture of what was finished.</summary>
    public Node Keepsake => characterSkeleton.Part("keepsake");

    public async Flow ShowMe(bool noAudio)
    {
        if (!noAudio)
        {
            // Pausing here is paired with PlayBGM after the wait, and both depend on noAudio, so a
            // silent showing leaves the music alone.
            AudioManager.PauseBGM();
            AudioManager.PlayAudio("m_area_finish");
        }
        Vibration.SimpleVibrate(false);
        IsActive = true;
        _ = dog.Play("cheer", loop: true);
        var run = characterSkeleton.Play("animation");
        // Being hidden early also ends the wait, so the music still comes back and the awaiting
        // caller goes on.
        await Flow.Until(() => run.HasEnded || !IsShown);
        if (!noAudio)
            AudioManager.PlayBGM("BGM_common");
        HideMe();
    }

    public void HideMe() => IsActive = false;

    public void Test() => Flow.Run(ShowMe(noAudio: false));
}
