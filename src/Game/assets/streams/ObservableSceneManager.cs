/*
 * Wraps a scene load in a one-step routine that yields the engine's load operation; every mode
 * other than Single loads the scene additively.
 */
using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>The loading of scenes as a stream.</summary>
public static class ObservableSceneManager
{
    public static IObservable<Unit> LoadScene(string sceneName, LoadSceneMode mode) => Streams.FromRoutine(() => Load(sceneName, mode));

    private static IEnumerator Load(string sceneName, LoadSceneMode mode)
    {
        yield return mode == LoadSceneMode.Single ? Scenes.Load(sceneName) : Scenes.LoadAdditive(sceneName);
    }
}
