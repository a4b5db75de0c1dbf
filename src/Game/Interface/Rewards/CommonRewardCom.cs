namespace Gemvault.Interface;

/// <summary>Shows one reward: its picture with its amount, or a box.</summary>
public class CommonRewardCom : Node
{
    /// <summary>Shows a reward, with or without its amount.</summary>
    public virtual void SetRewardData(CommonReward reward, bool noNum = false) { }

    /// <summary>Shows a box in place of a picture and an amount.</summary>
    public void SetBoxReward(string boxIcon) { }
}
