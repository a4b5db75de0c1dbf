/*
 * Rolls three sprites through a clipped window and stops with the drawn avatar in the middle.
 * DoRandomImageAnim fills the sprites and tweens a distance, counted in image heights, from 0 to
 * 12. Roll turns that distance into positions and swaps the avatar of a sprite that wraps from
 * bottom to top.
 */
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The search for a rival: avatars roll down through a window, and stop at the one that was drawn.</summary>
public sealed class OneToOneRandomImage : Node
{
    private const string Sound = "c_progress_plus";
    private const float Pitch = 168;
    private const float Seconds = 1.35f;
    private const int Turns = 4;

    /// <summary>From top to bottom.</summary>
    private readonly Sprite[] images = [new(), new(), new()];
    private readonly int[] indexes = new int[3];
    private int finalAvatar;
    private int changes;

    public OneToOneRandomImage() =>
        Children.Add([
            new Node
            {
                Size = new(Pitch, 250),
                ClipsChildren = true,
                Children = { images },
            },
            new Sprite("duel/reel").FitInto(206, 300),
        ]);

    private static UISpriteList avatarList => Configs.Get<ProfileLook>().avatarList;

    public void DoRandomImageAnim(int avatarID)
    {
        AudioManager.PlayLoopAudio(Sound);
        finalAvatar = avatarID;
        changes = 0;
        for (int i = 0; i < images.Length; i++)
        {
            indexes[i] = 5 - i;
            OnChangeImage(i);
        }
        Roll(0);
        this.TweenValue(0, Turns * images.Length, Seconds, Roll).Ease(Ease.OutSine);
    }

    protected override void OnHidden() => AudioManager.StopLoopAudio(Sound);

    /// <summary>An image that leaves at the bottom comes back at the top with another avatar.</summary>
    private void Roll(float distance)
    {
        // At distance 0 the images lie at 168, 0 and -168, and at 12, a multiple of 3, they are
        // there again. They wrap at 252 from the middle, outside the window.
        for (int i = 0; i < images.Length; i++)
            images[i].Y = Pitch * (1.5f - (i + 0.5f + distance) % images.Length);
        // A long frame can pass several wraps, so the loop makes up each in turn. Wrap n, from 0,
        // comes at distance n + 0.5 and moves image 2 - n % 3. Wrap 10 thus gives the final avatar
        // to image 1, which ends in the middle.
        for (; changes + 0.5f <= distance; changes++)
        {
            if (changes == Turns * images.Length - 2)
                ChangeLastImage();
            else
                OnChangeImage(2 - changes % images.Length);
        }
    }

    private void OnChangeImage(int image)
    {
        Show(image, indexes[image]);
        // Steps of 3 keep the avatars consecutive across the images: 3, 4, 5, then 6, 7, 8. With
        // 13 avatars, image 2 would show 3, 6, 9, 12 and then 0.
        indexes[image] += images.Length;
        if (indexes[image] >= avatarList.Count)
            indexes[image] = 2 - image;
    }

    private void ChangeLastImage()
    {
        Show(1, finalAvatar);
        AudioManager.StopLoopAudio(Sound);
    }

    private void Show(int image, int avatarID)
    {
        images[image].Picture = avatarList.FindSpriteByID(avatarID);
        images[image].FitInto(Pitch);
    }
}
