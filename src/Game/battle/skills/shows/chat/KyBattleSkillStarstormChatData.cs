namespace Vandrix;

/// <summary>Lines on an effect, of which its show picks one at a time.</summary>
public sealed class KyBattleSkillStarstormChatData : Component
{
    public List<TextColor> m_colorList = [];
    public List<ChatLine> m_textList = [];

    public List<TextColor> ColorList => m_colorList;
    public List<ChatLine> TextList => m_textList;
}
