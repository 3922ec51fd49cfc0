/*
 * Starts loading the texts and the song list, then goes to the title once the texts are there. The
 * routine returned by BeforeInitializeObservable waits for the song list, and Update asks the text
 * loaders in each step.
 */
using System.Collections;
using System.Reactive;

namespace Vandrix;

public sealed partial class KyMiniGameDizeZiver
{
    /// <summary>Waits for the texts.</summary>
    [TemplateRecord]
    public sealed class InitTask : Task
    {
        private KyMasterDataTextLoader[] m_loaders = [];

        public override IObservable<Unit> BeforeInitializeObservable()
        {
            m_loaders = parent.GetComponents<KyMasterDataTextLoader>();
            foreach (KyMasterDataTextLoader loader in m_loaders) loader.Load();
            return Streams.FromRoutine(LoadMusicList);
        }

        public override void Update()
        {
            // With no loaders at all this is true at once.
            if (Array.TrueForAll(m_loaders, static loader => loader.IsReady())) ChangeState(STATE.TITLE);
        }

        /// <summary>Without a list there are no songs to choose from.</summary>
        private static IEnumerator LoadMusicList()
        {
            if (!KyMasterDataDizeZiverMusic.IsValid) yield break;
            KyMasterDataDizeZiverMusic list = KyMasterDataDizeZiverMusic.Instance;
            // The wait below ends on failure as well as on success, so a list that cannot be
            // loaded does not hold up the start.
            list.StartLoadAsync();
            while (!list.IsReady() && !list.HasFailed()) yield return null;
        }
    }
}
