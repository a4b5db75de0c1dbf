/*
 * Presents both duellists anew each time the loading screen is shown. ShowMe calls RefreshUI,
 * which reads the names, icons and scores from the user data and the model and passes them to two
 * Side nodes. Each Side jumps outwards, slides back to its feet position and lets its knight
 * strike on arrival.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The loading screen during a duel: each side slides in from its edge, with its name and its lightning.</summary>
public sealed class OneToOneLoadDisplayer : PopupPage
{
    private readonly OneToOneDataMgr model = OneToOneDataMgr.Instance;
    private readonly Side player = new(Hue.Blue, FromTopLeft.OfScreen(270, 665));
    private readonly Side robot = new(Hue.Red, FromTopLeft.OfScreen(820, 1145));

    public OneToOneLoadDisplayer()
    {
        enterType = EnterType.None;
        Children.Add(new Backdrop("duel/loading_back") { Children = { player, robot } });
    }

    public override void ShowMe()
    {
        base.ShowMe();
        RefreshUI();
        AudioManager.PlayAudio("e_pve_loading");
    }

    private void RefreshUI()
    {
        player.Avatar.UpdateDisplay();
        player.SlideIn(UserDataManager.UserName, model.LightNum);
        robot.Avatar.UpdateDisplay(model.RobotIcon, OneToOneScoreBoard.RobotFrame);
        robot.SlideIn(model.RobotName, model.RedLightNum);
    }

    private sealed class Side : Node
    {
        private readonly Vector2 feet;
        private readonly OneToOneKnight knight;
        private readonly LightText nameText;
        private readonly Counter lightning = new(OneToOneSlider.Token) { Y = -495, Size = new(270, 80) };

        public Side(Hue hue, Vector2 feet)
        {
            this.feet = feet;
            knight = new OneToOneKnight(hue == Hue.Blue ? "blue" : "red", 480);
            nameText = new LightText(56, null, hue) { Y = -399, MaxWidth = 380 };
            Children.Add([knight, Avatar, nameText, lightning]);
        }

        /// <summary>
        /// The division needs the float: 220 / 240 in whole numbers would be 0. The initializer
        /// runs before the constructor's body, which adds this avatar to the children.
        /// </summary>
        public AvatarDisplayer Avatar { get; } = new() { Y = -245, UniformScale = 220 / 240f };

        public void SlideIn(string name, int score)
        {
            nameText.Text = name;
            lightning.Value = score;
            // Tripling X keeps its sign, so each side starts further out on its own half: feet at
            // X = -250 would start at -750 and travel 500 to the right.
            Position = feet with { X = 3 * feet.X };
            this.MoveTo(feet, 0.4f).Ease(Ease.OutBack).OnEnd(knight.Strike);
        }
    }
}
