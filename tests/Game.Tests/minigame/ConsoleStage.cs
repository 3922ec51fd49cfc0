using Main.Common;
using minigame;

namespace Game.Tests;

/// <summary>The console with the little games, as the program has it, and the built content from a server in memory.</summary>
internal sealed class ConsoleStage : IDisposable
{
    private readonly ContentStage _content = new();

    public ConsoleStage()
    {
        _content.PublishBuilt();
        new SceneObject("Timer").AddComponent<KyGameTimer>();
        EngineObject.Copy(Resources.Load<SceneObject>("system/MasterData")!);
        EngineObject.Copy(Resources.Read("Sound | KyConfigParam | KyAudioManager m_shippedPrefix=se_ui_ m_SeAudioSourceCount=24"));
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.MAIN);
        Stage.Until(static () => KyMasterDataAll.Instance.IsReady() && KyMasterDataText.IsTextReady(TEXT_GROUP_INDEX.MAIN),
            "the tables are there", 2000);
        EngineObject.Copy(Resources.Load<SceneObject>("system/MiniGame")!);
    }

    public Stage Stage => _content.Stage;
    public static KyMiniGameManager Console => KyMiniGameManager.Instance;
    public static KyMiniGameBody Body => Console.CurrentMiniGameBody;

    public void Show(KyMiniGameManager.LaunchSetting setting)
    {
        Console.Setting = setting;
        Console.SetVisible(FadeType.FOWARD_IN, fromBanner: false);
    }

    /// <summary>Shows the console with a game in it.</summary>
    public T Play<T>(string game) where T : KyMiniGameBase
    {
        Show(typeof(T) == typeof(KyMiniGameLoveVandrix)
            ? KyMiniGameManager.LaunchSetting.LoveVandrix
            : KyMiniGameManager.LaunchSetting.ArenaDefault);
        Body.LoadCassette(game);
        Stage.Until(static () => Body.RunningGame is T, $"{game} runs", 600);
        return (T)Body.RunningGame!;
    }

    public void Hold(BTN_FLG button, int frames)
    {
        int id = int.Log2((int)button);
        Body.OnPressButton(id);
        Stage.Step(frames);
        Body.OnReleaseButton(id);
    }

    public void Press(BTN_FLG button)
    {
        Hold(button, 2);
        Stage.Step(2);
    }

    /// <summary>In bytes. The median, so that a frame in which something new appears does not count.</summary>
    public long GarbageOfAFrame()
    {
        long[] costs = new long[90];
        for (int i = 0; i < costs.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Stage.Step();
            costs[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(costs);
        return costs[costs.Length / 2];
    }

    /// <summary>Takes the game out of the console.</summary>
    public void Leave()
    {
        Body.DestroyMinigame();
        Stage.Step(2);
    }

    public void Dispose()
    {
        _content.Dispose();
    }
}
