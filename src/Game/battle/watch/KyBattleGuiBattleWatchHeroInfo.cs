/*
 * Binds one place in a team list to a player and a toggle, and passes a new choice on to
 * KyBattleGuiBattleWatch. CreationStep finds the toggle and must run before SetPlayer or
 * SetSelected, which use it. The arrow needs both the choice and permission from SetIsDisp, so a
 * change of either ends in UpdateDispArrow.
 */
namespace Vandrix;

/// <summary>A hero's face in the watcher's list of a team. A tap on it chooses that player.</summary>
public sealed class KyBattleGuiBattleWatchHeroInfo : Component
{
    private const string NoFace = "nodata";

    public Image m_imgHeroIcon = null!, m_selectedImage = null!, m_selectedArrow = null!;

    private KyBattlePlayer? m_player;
    private Toggle m_tglSelect = null!;
    private bool m_isSelected;

    /// <summary>The arrow may be shown.</summary>
    private bool m_isDisp;

    public bool CanBeChosen => m_player is not null && m_tglSelect.Interactable;

    public KyBattlePlayer? GetPlayer() => m_player;
    public bool IsSelected() => m_tglSelect.IsOn;
    public void SetSelected(bool aValue) => m_tglSelect.IsOn = aValue && m_player is not null;
    public void UpdateDispArrow() => m_selectedArrow.Enabled = m_isDisp && m_isSelected;

    /// <param name="aPlayer">none for an empty place</param>
    public void SetPlayer(KyBattlePlayer? aPlayer)
    {
        m_player = aPlayer;
        m_tglSelect.Enabled = m_selectedImage.Enabled = aPlayer is not null;
        // A player whom the room's audience may not watch keeps the face and the toggle, but
        // cannot be tapped.
        m_tglSelect.Interactable = aPlayer is not null && aPlayer.MayBeWatched;
        string face = aPlayer is null ? NoFace : HeroFaces.NameOf(aPlayer, isFirstForm: true);
        KyBattleGuiResourceHolder.GetHeroDeckIcon(face, m_imgHeroIcon.Show);
    }

    public void SetIsDisp(bool aIsDisp)
    {
        m_isDisp = aIsDisp;
        UpdateDispArrow();
    }

    public void UpdateFaceIcon()
    {
        if (m_player is not null) KyBattleGuiResourceHolder.GetHeroDeckIcon(HeroFaces.NameOf(m_player), m_imgHeroIcon.Show);
    }

    public void OnValueChanged(bool isOn)
    {
        // m_isSelected holds the last value handled, so a repeated event ends here. It is set
        // before NotifySelected, so a call that came back with the same value would end here too.
        if (m_player is null || isOn == m_isSelected) return;
        m_isSelected = isOn;
        if (isOn)
        {
            KyBattleGuiBattleWatch.NotifySelected(m_player);
            KyBattleGuiBattleWatch.SetCameraSwitching();
        }
        UpdateDispArrow();
    }

    protected override void CreationStep()
    {
        m_tglSelect = GetComponent<Toggle>()!;
        m_tglSelect.ValueChanged.Add(OnValueChanged);
        UpdateDispArrow();
    }
}
