using System.Reactive.Disposables;
using Network.WebSocket;
using structure;

namespace Main.Community.UserGuild;

/// <summary>Who somebody is: face, hero, rank, name and last visit. Pictures that come late do not land on the next one shown.</summary>
public sealed class GuildMember : Component
{
    public Image m_imgIcon = null!, m_imgHero = null!, m_imgRank = null!;
    public TextLabel m_txtName = null!, m_txtLastLogin = null!;
    private readonly CompositeDisposable m_loads = [];

    public void SetData(Profile profile)
    {
        Release();
        m_loads.Add(m_imgHero.ShowLoaded(profile.HeroMenuPath()));
        m_loads.Add(m_imgIcon.ShowLoaded(profile.IconPath()));
        m_loads.Add(m_imgRank.ShowLoaded(profile.BattleRankPath()));
        m_txtName.Text = profile.Name();
        m_txtLastLogin.Text = ServerDateTime.FromUnixTime(profile.lastLogin).Format03();
    }

    /// <summary>What has not come by now is not shown any more.</summary>
    public void Release() => m_loads.Clear();

    protected override void DestructionStep() => m_loads.Dispose();
}
