/*
 * Show writes the hero's texts and starts loading two pictures, whose loads are held until the
 * next hero or the destruction ends them.
 */
using System.Reactive.Disposables;

namespace Boot;

/// <summary>The picked hero, on its button.</summary>
public sealed class HeroPlate : Component
{
    public Image m_picture = null!, m_role = null!;
    public TextLabel m_name = null!, m_info = null!;
    private readonly CompositeDisposable m_loads = [];

    /// <param name="picture">none: it is loaded</param>
    public void Show(KyMasterDataHeroRecord hero, int costume, Sprite? picture)
    {
        (m_name.Text, m_info.Text) = (hero.Name, hero.Info);
        // Clear, unlike Dispose, leaves the container open for the loads added next.
        m_loads.Clear();
        m_loads.Add(m_picture.ShowLoaded(hero.UiGameDeck(costume), picture));
        m_loads.Add(m_role.ShowLoaded(hero.UiIcon()));
    }

    protected override void DestructionStep() => m_loads.Dispose();
}
