/*
 * Shows one row of the list of players who can be watched. SetData switches between the player's
 * part and the one for "anybody", and fills pictures, texts and team colour only for a player.
 * StartStep ties both switches to the list's OnSelectItem, which writes the choice into the items,
 * so the row holds no choice of its own.
 */
using common;
using Main.Common;
using Main.Util;
using Network.WebSocket;

namespace Main.Competition;

/// <summary>A player whose battles can be watched, or "anybody", with its switch.</summary>
public sealed class CompeWatchPlayerComponent : CustomListViewItem<CompeWatchPlayerItem>
{
    public CompeWatchPlayerList m_watchPlayerList = null!;

    public SceneObject m_goPlayerRoot = null!;
    public ToggleButton m_tglSelectPlayer = null!;
    public Image m_imgIcon = null!, m_imgRank = null!, m_imgHero = null!;
    public TextLabel m_txtName = null!, m_txtLastLogin = null!;

    /// <summary>How many watch this player already, in three steps.</summary>
    public Image m_imgCongestion = null!;
    public Sprite[] m_spriteCongestionList = [];
    public Image m_imgColor = null!;
    public Color m_colTeamBlue, m_colTeamRed;

    public SceneObject m_goRandomRoot = null!;
    public ToggleButton m_tglSelectRandom = null!;

    /// <summary>The row's height for a player, and for "anybody".</summary>
    public float m_playerHeight = 160, m_randomHeight = 112;

    public float HeightOf(CompeWatchPlayerItem item) => item.IsPlayer ? m_playerHeight : m_randomHeight;

    public override void SetData(CompeWatchPlayerItem item)
    {
        // OnSelectItem finds the chosen entry by this reference, so it is set before a switch is
        // touched.
        Item = item;
        m_goPlayerRoot.SetActive(item.IsPlayer);
        m_goRandomRoot.SetActive(!item.IsPlayer);
        (item.IsPlayer ? m_tglSelectPlayer : m_tglSelectRandom).IsOn = item.IsSelect;
        // "Anybody" has no profile: its row is complete here, and the hidden player's part keeps
        // its former content.
        if (item.Profile is not { } player) return;
        disposables.Add(m_imgIcon.ShowLoaded(player.IconPath()));
        disposables.Add(m_imgRank.ShowLoaded(player.BattleRankPath()));
        disposables.Add(m_imgHero.ShowLoaded(player.HeroMenuPath()));
        m_txtName.Text = player.Name();
        m_txtLastLogin.Text = ServerDateTime.FromUnixTime(player.lastLogin).Format09();
        // An index past the end of the array leaves the picture as it is.
        if (item.CongestionIndex < m_spriteCongestionList.Length) m_imgCongestion.Sprite = m_spriteCongestionList[item.CongestionIndex];
        m_imgColor.Color = item.Team == CompetitionTeam.TEAM_BLUE ? m_colTeamBlue : m_colTeamRed;
    }

    protected override void StartStep()
    {
        m_tglSelectPlayer.OnValueChanged.Add(isOn => m_watchPlayerList.OnSelectItem(this, isOn));
        m_tglSelectRandom.OnValueChanged.Add(isOn => m_watchPlayerList.OnSelectItem(this, isOn));
    }
}
