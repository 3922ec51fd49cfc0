/*
 * Lets the player pick a guild icon and hands its id to the caller. Opening starts from the id
 * passed in, a tap moves m_selectedId together with the highlight, and only the OK button submits
 * it.
 */
using Main.CacheData;
using Main.Community.UserGuild;

namespace Main.Windows;

/// <summary>The guild's emblem is chosen here; the answer is its id.</summary>
public sealed class GuildSelectIcon : BaseWindowCallback<int, int>
{
    public GuildIconList m_iconList = null!;
    public Button m_btnOk = null!;
    private int m_selectedId;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        m_btnOk.Click.Add(() =>
        {
            DoSubmitDelegate(m_selectedId);
            Close();
        });
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(int aIconId)
    {
        // Set before the icons are loaded, so that OK pressed during the loading answers with the
        // id passed in.
        m_selectedId = aIconId;
        ObservableMasterData.Load<KyMasterDataExItemGuildIcon>().Subscribe(_ =>
        {
            m_iconList.SetData(KyMasterDataExItemGuildIcon.GetAvailableRecordList()
                .ConvertAll(icon => new GuildIconItem(icon, false, 0, Select)));
            m_iconList.UpdateSelection(m_selectedId);
        }).BindTo(this);
    }

    private void Select(int id)
    {
        m_selectedId = id;
        m_iconList.UpdateSelection(id);
    }
}
