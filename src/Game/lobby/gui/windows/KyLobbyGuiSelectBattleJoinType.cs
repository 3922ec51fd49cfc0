/*
 * Puts the gate's kind of battle in the title and ties each of three buttons to one action of the
 * tuple the window was opened with. StartStep wires the buttons once and leaves the window
 * inactive; BeforeOpen sets the title anew at each opening.
 */
using common;
using Main.Windows;
using static common.LobbyAdapterType;
using static Vandrix.TEXT_ID_MAIN;

namespace Lobby.Windows;

/// <summary>Asks who has come to a gate whether to fight or to watch. One of the three actions runs.</summary>
public sealed class KyLobbyGuiSelectBattleJoinType
    : BaseWindow<(Action JoinBattle, Action JoinAudience, Action Close, LobbyAdapterType AdapterType)>
{
    public Button m_btnJoinBattle = null!, m_btnJoinAudience = null!, m_btnClose = null!;
    public TextLabel m_title = null!;

    /// <summary>The player has to leave the gate, whichever way he closes the window.</summary>
    public override void OnBackKey() => m_btnClose.Click.Raise();

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        Bind(m_btnJoinBattle, () => item.JoinBattle);
        Bind(m_btnJoinAudience, () => item.JoinAudience);
        Bind(m_btnClose, () => item.Close);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen((Action JoinBattle, Action JoinAudience, Action Close, LobbyAdapterType AdapterType) item) =>
        m_title.Text = item.AdapterType switch
        {
            LOBBY_ADAPTER_TYPE_BATTLE_ARENA => KyMasterDataText.GetText(TX_MAIN_BATTLE_UI_BATTLE_ARENA),
            LOBBY_ADAPTER_TYPE_BATTLE_ENJOY => KyMasterDataText.GetText(TX_MAIN_BATTLE_UI_ENJOY_BATTLE),
            LOBBY_ADAPTER_TYPE_BATTLE_CUSTOM => KyMasterDataText.GetText(TX_MAIN_BATTLE_UI_CUSTOM_BATTLE),
            LOBBY_ADAPTER_TYPE_BATTLE_2ON2 => KyMasterDataText.GetText(TX_MAIN_BATTLE_2ON2),
            _ => "",
        };

    /// <summary>
    /// Takes a function that fetches the action, not the action itself, because binding happens
    /// once while item changes with each opening. Passing item.JoinBattle directly would tie the
    /// button to whatever item held during StartStep.
    /// </summary>
    private void Bind(Button button, Func<Action> action) => button.OnClickUnique(_ =>
    {
        // The first call fetches the action, the second runs it, before the window closes.
        action()();
        Close();
    }).BindTo(this);
}
