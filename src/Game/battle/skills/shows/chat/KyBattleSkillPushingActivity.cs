namespace Vandrix;

/// <summary>One hero adds a piece of advice of her own to what is shouted from the window.</summary>
public static class KyBattleSkillPushingActivity
{
    public const string EFFECT_OBJECT_NAME_FACE = "fx_skill_nt_eff";

    public static void StartSkill(KyBattleHeroControl heroControl)
    {
        if (!heroControl.Is(MASTER_HERO_ID.AT_NT00)) return;
        var chatData = ShowFx.Face(heroControl, EFFECT_OBJECT_NAME_FACE).Part<KyBattleSkillStarstormChatData>();
        if (chatData == null || chatData.TextList.Count == 0 || chatData.ColorList.Count == 0) return;
        chatData.TextList[ShowFx.Draw(heroControl, chatData.TextList.Count)].Post(chatData.ColorList, isLongSentence: true);
    }
}
