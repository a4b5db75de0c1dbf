using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The reward template of a star chest.</summary>
public sealed class CardCollectStarRewardDisplayer : CardChestDisplayer
{
    public CardCollectStarRewardDisplayer(int boxType)
    {
        rewardTitle.Title.Key = "CardCollectStarPopup_Title";
        Chest.EntryClip = "ani_enter2";
        SetBoxType(boxType);
    }

    /// <summary>Chooses the chest, from 0.</summary>
    public void SetBoxType(int boxType) => Chest.Skin = CardCollectStarPopup.SkinOf(boxType + 1);

    protected override Flow OpenChest() => EnterChest();

    protected override PositionSet AddLayout()
    {
        var layout = base.AddLayout();
        // Packs have no amount below them, which leaves room for larger pictures.
        layout.UniformScale = commonRewardParams.rewards.Length <= 2 ? 1.6f : 1;
        return layout;
    }
}
