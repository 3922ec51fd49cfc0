namespace Vandrix;

/// <summary>The same for custom battles, whose players change teams and can clash with each other.</summary>
public sealed class KyLobbyGuiBattleCustomMemberInfo : KyLobbyGuiBattleArenaMemberInfo
{
    public SceneObject m_imgChangeIcon = null!, m_imgWarningIcon = null!;

    public void SetData(int aHeroId, int aCostumeNo, bool aIsMyself, bool aIsChangeOrder, bool aIsWarning)
    {
        SetData(aHeroId, aCostumeNo, aIsMyself);
        m_imgChangeIcon.SetActive(aIsChangeOrder);
        m_imgWarningIcon.SetActive(aIsWarning);
    }

    public override void Clear()
    {
        base.Clear();
        m_imgChangeIcon.SetActive(false);
        m_imgWarningIcon.SetActive(false);
    }
}
