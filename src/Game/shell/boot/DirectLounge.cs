using System.Collections;
using System.Reactive.Linq;

namespace Boot;

/// <summary>A visit to a public lounge that begins without the home: for the command line, tests and benchmarks.</summary>
public static class DirectLounge
{
    public const string Scene = "Lobby";

    /// <summary>Brings the managers that outlive scenes, signs a player in, and opens the lounge in which there is a place.</summary>
    public static void Start()
    {
        BootContent content = BootContent.Bring();
        content.StartRoutine(Prepare(content));
    }

    private static IEnumerator Prepare(BootContent content)
    {
        while (!content.IsReady() || !KyMasterDataAll.Instance.IsReady()) yield return null;
        BootLogin.SignIn()
            .SelectMany(static _ => KyLobbyUtility.MovePublicLounge(0, 0))
            .Subscribe(static _ => { }, static error => Log.Uncaught(error))
            .BindTo(content);
    }
}
