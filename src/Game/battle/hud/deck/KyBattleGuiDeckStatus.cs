/*
 * Setup links a hero, and UpdateHeroParam writes its totals into the labels and starts a routine
 * that loads the attribute icon. The numbers are a snapshot: nothing here watches the hero, so
 * UpdateHeroParam has to be called again after they change. _onAwake must run before Setup is
 * given a hero, because it creates the routine helper.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Shows a hero's attack, defence and attribute.</summary>
public sealed class KyBattleGuiDeckStatus : YbComponent
{
    public TextLabel m_txtAttack = null!, m_txtDefense = null!, m_txtAttributeParam = null!;
    public Image m_imgAttributeType = null!;
    private KyBattleHeroReal? m_btlHeroRealLink;
    private KyRoutineHelper m_routineHelper = null!;

    public bool Setup(KyBattleHeroReal? aHero)
    {
        if (aHero is null) return false;
        m_btlHeroRealLink = aHero;
        UpdateHeroParam();
        return true;
    }

    public void UpdateHeroParam()
    {
        if (m_btlHeroRealLink is not { } hero) return;
        m_txtAttack.Text = FormattableString.Invariant($"{hero.TotalAttack}");
        m_txtDefense.Text = FormattableString.Invariant($"{hero.TotalDefense}");
        m_txtAttributeParam.Text = FormattableString.Invariant($"+{hero.TotalAttributeRatio}%");
        m_routineHelper.StartRoutine(LoadIcon(hero));
    }

    protected override void _onAwake()
    {
        m_routineHelper = new KyRoutineHelper(this);
        m_txtAttack.Text = m_txtDefense.Text = "0";
        m_txtAttributeParam.Text = "0%";
    }

    protected override void _onDestroy()
    {
        m_routineHelper.Dispose();
        m_btlHeroRealLink = null;
    }

    private IEnumerator LoadIcon(KyBattleHeroReal hero)
    {
        yield return null;
        // The attribute is read only when the routine resumes, not when it is started. An empty
        // path leaves the icon as it was.
        string path = KyResourcePath.GetAttributeIcon(hero.GetCurrentAttributeType());
        if (path.Length > 0) ObservableResources.LoadAsset<Sprite>(path).Subscribe(m_imgAttributeType.ShowSprite).BindTo(this);
    }
}
