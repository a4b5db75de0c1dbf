namespace Gemvault.Restoration;

/// <summary>The texts and pictures of the chapter list.</summary>
public sealed class Area2InfoListSO2
{
    public List<AreaInfo> areaInfos = [];
    public Color textColor_Lock;
    public Color textColor_Unlock;

    /// <summary>One chapter. Each of its pictures is a list of puppets, from back to front.</summary>
    public sealed class AreaInfo
    {
        public string storyText = "";
        public string completeText = "";
        public string[] graySprite = [];
        public string[] unlockSprite = [];
        public string[] completeSprite = [];
        public string[] popupSprite = [];
    }
}
