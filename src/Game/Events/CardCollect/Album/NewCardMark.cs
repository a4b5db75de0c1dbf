using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The red flag on a new card, and on a deck that holds one. It wiggles.</summary>
public sealed class NewCardMark : Node
{
    public NewCardMark()
    {
        var flag = new Puppet("cards/new_mark");
        flag.Part("flag").Children.Add(new LightText(26, "Common_New_Label", Hue.Red) { MaxWidth = 72 });
        Children.Add(flag.Idling());
    }
}
