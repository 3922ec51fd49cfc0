/*
 * Reads the local hero's totals in each frame of a running battle, applies buffs to attack and
 * defence, and passes each value to Show. Show touches the label, marks and tweens only if the
 * whole number has changed. The owner is looked up until found and then kept, and the background
 * takes the team's colour at that moment.
 */
namespace Vandrix;

/// <summary>Attack, defence and life of the local player's hero, with a mark beside what a buff raises or lowers.</summary>
public sealed class KyBattleGuiHeroStatus : YbComponent
{
    private const int Up = 0, Down = 1;

    public TextLabel m_txtAttack = null!, m_txtDefence = null!, m_txtLife = null!;

    /// <summary>The mark for up, then that for down; the groups of tweens have the same numbers.</summary>
    public SceneObject[] m_goListAttack = [], m_goListDefence = [], m_goListLife = [];
    public KyUguiTweenGroupList? m_twgrplistAttack, m_twgrplistDefence, m_twgrplistLife;

    /// <summary>They take the colour of the player's team.</summary>
    public Image[] m_imgBgColorChangeList = [];

    private int m_lastAttack, m_lastDefence, m_lastLife;
    private KyBattlePlayer? m_ownerBattlePlayerLink;

    protected override void _onAwake()
    {
        m_txtAttack.Text = m_txtDefence.Text = m_txtLife.Text = "0";
        Hide(m_goListAttack);
        Hide(m_goListDefence);
        Hide(m_goListLife);
    }

    protected override void FrameStep()
    {
        if (!KyBattleUtility.IsBattleRunning() || FindOwner() is not { } owner) return;
        KyBattleHeroReal totals = owner.m_battleHeroReal;
        List<KyBattleObjectBuffDebuff> buffs = owner.m_heroLink.GetBuffDebuffList();
        float attack = KyBattleUtility.CalcBuffDebuffParam(totals.TotalAttack, buffs, EBuffDebuffPotencyType.Attack);
        float defence = KyBattleUtility.CalcBuffDebuffParam(totals.TotalDefense, buffs, EBuffDebuffPotencyType.Defence);
        // Both values are cut to whole numbers before they are compared, so a buff from 100 to
        // 100.4 lights no mark.
        Show(m_txtAttack, ref m_lastAttack, (int)attack, (int)totals.TotalAttack, m_goListAttack, m_twgrplistAttack);
        Show(m_txtDefence, ref m_lastDefence, (int)defence, (int)totals.TotalDefense, m_goListDefence, m_twgrplistDefence);
        // Life is given as its own unbuffed value, so its marks never light.
        Show(m_txtLife, ref m_lastLife, totals.TotalLife, totals.TotalLife, m_goListLife, m_twgrplistLife);
    }

    private static void Hide(SceneObject[] marks)
    {
        foreach (SceneObject mark in marks) mark.SetActive(false);
    }

    private static void Show(TextLabel label, ref int last, int value, int unbuffed, SceneObject[] marks, KyUguiTweenGroupList? tweens)
    {
        if (value == last) return;
        last = value;
        label.Text = $"{value}";
        Hide(marks);
        // The marks are already hidden here, so a value back at its unbuffed level shows none.
        // With 100 unbuffed, 120 lights mark 0 and 80 lights mark 1; an entry without tweens
        // lights neither.
        if (tweens is null || marks.Length == 0 || value == unbuffed) return;
        int way = value > unbuffed ? Up : Down;
        marks[way].SetActive(true);
        tweens.Initialize();
        tweens.Play(way, true);
    }

    private KyBattlePlayer? FindOwner()
    {
        if (m_ownerBattlePlayerLink is not null) return m_ownerBattlePlayerLink;
        if (KyBattlePlayerManager.GetBattlePlayerOwner() is not { } owner) return null;
        Color team = KyColorDefine.GetTeamSideColorIcon((EGroupId)owner.m_groupId);
        // Only the hue is replaced; each image keeps its own transparency.
        foreach (Image image in m_imgBgColorChangeList) image.Color = team with { A = image.Color.A };
        return m_ownerBattlePlayerLink = owner;
    }
}
