/*
 * Draws the duel's scene and plays its changes, with the player as the blue knight and the rival
 * as the red one. Show sets a resting state at once, ShowStart animates from the dark state to the
 * lit one, and ShowResult ends the scene with a winner and a loser. The arena reads no duel data,
 * so its caller must pass in whether the duel has started and who has won.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The arena with the two knights, and the prize chest on its cloud.</summary>
public sealed class OneToOneArena : Backdrop
{
    private readonly Puppet lights = new("duel/arena");
    private readonly Puppet bolt = new("duel/bolt") { Position = FromTopLeft.OfScreen(540, 760) };
    private readonly OneToOneKnight blue = new("blue", 500) { Position = FromTopLeft.OfScreen(260, 1135) };
    private readonly OneToOneKnight red = new("red", 500) { Position = FromTopLeft.OfScreen(820, 1135) };
    private readonly LightText questionMark = new(190, null, Hue.Red) { Text = "?", Position = FromTopLeft.OfScreen(820, 860) };
    private readonly ClosedChest chestPicture = new(260, "chests/chest_gold");

    public OneToOneArena()
        : base("duel/arena_back")
    {
        // The picture and the twinkle hang on the button, and the button on the cloud, so the
        // whole prize floats together.
        Chest.Children.Add([chestPicture, new Particles("twinkle") { UniformScale = 2.2f }]);
        var cloud = new Node { Position = FromTopLeft.OfScreen(540, 598), Children = { new Sprite("fx/cloud_seat").FitInto(420), Chest } };
        var swords = new Sprite("duel/duel_vs") { Position = FromTopLeft.OfScreen(540, 1130) }.FitInto(250);
        Children.Add([lights, cloud.Floating(-16), blue, red, swords, questionMark, bolt]);
    }

    public SimpleButton Chest { get; } =
        new()
        {
            Name = "Chest",
            Y = 120,
            Size = new(260, 240),
        };

    /// <summary>Until the duel has started, the arena and the rival are in the dark.</summary>
    public void Show(bool hasStarted)
    {
        lights.Play(hasStarted ? "ani_bg" : "ani_bg_start", loop: true);
        questionMark.IsActive = !hasStarted;
        // Undoes the fade of ShowStart, which would otherwise leave the mark invisible when it is
        // shown again.
        questionMark.Alpha = 1;
        blue.Stand();
        red.Stand(isKnown: hasStarted);
    }

    /// <summary>Lightning strikes between the swords, and the dark fades.</summary>
    public void ShowStart()
    {
        lights.Play("ani_start");
        // Queued behind the opening, this is the same loop that Show plays for a started duel, so
        // both ways end in the same state.
        lights.Queue("ani_bg", loop: true);
        bolt.Play("strike");
        questionMark.FadeOut();
        red.StepIntoLight();
        red.Strike();
        blue.Strike();
    }

    public void ShowChest()
    {
        chestPicture.PlayMotion("wobble");
        Particles.Play("stars", Chest);
    }

    public void ShowResult(bool hasWon)
    {
        (hasWon ? blue : red).Win();
        (hasWon ? red : blue).Lose();
        // Confetti is only for the player's knight; a rival's win gets none.
        if (hasWon)
            Particles.Play("confetti", blue);
    }
}
