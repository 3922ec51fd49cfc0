using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Plays the effects that belong to the lounge.</summary>
public sealed class KyLobbyEffectManager : Singleton<KyLobbyEffectManager>
{
    private const float GateScale = 0.5f;

    /// <summary>Gives one value when they are loaded; without the lounge's factory at once.</summary>
    public IObservable<Unit> PreLoadEffect() =>
        KyLobbyMain.IsValid ? KyLobbyMain.Instance.LobbyFactoryLink.LoadLobbyEffect() : Observable.Return(Unit.Default);

    /// <summary>What stands on a gate while somebody has joined it: the caller keeps it.</summary>
    public SceneObject? PlayEffectAdapterJoin(Transform aTrans) => Play("fx_base_barrier_lobby", aTrans, GateScale, selfManage: true);

    public void PlayEffectAdapterLeave(Transform aTrans) => Play("fx_base_barrier_lobby_out", aTrans, GateScale);

    /// <summary>Somebody leaves the lounge.</summary>
    public void PlayEffectTransfer(Transform aTrans) => Play("fx_lobby_transfer", aTrans);
    public void PlayEffectPuddle(Transform aTrans) => Play("fx_lobby_dash_splash", aTrans);

    // Goals are cheered in the middle of the lounge.

    public void PlayEffectCrackerBlue() =>
        KyBattleFactory.CreateEffect("fx_lobby_cracker_blue", Vector3.Zero, Quaternion.Identity, Vector3.One);
    public void PlayEffectCrackerRed() =>
        KyBattleFactory.CreateEffect("fx_lobby_cracker_red", Vector3.Zero, Quaternion.Identity, Vector3.One);

    private static SceneObject? Play(string name, Transform place, float scale = 1, bool selfManage = false) =>
        KyBattleFactory.CreateEffect(name, place.Position, place.Rotation, new Vector3(scale), selfManage: selfManage);
}
