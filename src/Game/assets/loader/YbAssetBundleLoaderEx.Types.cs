using structure;

namespace Vandrix;

public sealed partial class YbAssetBundleLoaderEx
{
    /// <summary>Which bundles are fetched ahead of play.</summary>
    public enum TargetAssetType { PreDownloadAssetOnly, StageMakerAssetOnly, PreDownloadAndStageMakerAsset }

    /// <summary>A bundle that the server has, and what of it is in memory.</summary>
    public sealed class AssetBundleWrapper(AssetBundleMetadata metadata)
    {
        public readonly AssetBundleMetadata Metadata = metadata;

        /// <summary>None while it is not in memory.</summary>
        public AssetBundle? AssetBundle;

        /// <summary>Running loads that need it.</summary>
        public int ReferenceCount;
        public bool IsLoading;

        /// <summary>The running load: its bytes as they come, and its end. Tells it from a later one.</summary>
        public Signal<long>? LoadingSubject;
        public IDisposable? LoadingSubscription;

        /// <summary>Lets go of the bundle; what was read out of it stays. A running load ends and can be started again.</summary>
        public void ToSleep()
        {
            IsLoading = false;
            LoadingSubscription?.Dispose();
            if (AssetBundle != null) AssetBundle.Close(withObjects: false);
            AssetBundle = null;
            ReferenceCount = 0;
            Signal<long>? running = LoadingSubject;
            LoadingSubject = null;
            running?.OnError(new OperationCanceledException($"The bundle \"{Metadata.Name}\" was put to sleep."));
        }
    }

    /// <summary>An asset of a bundle.</summary>
    /// <param name="FullName">as the bundle knows it</param>
    public sealed record AssetItem(string FullName, AssetBundleWrapper AssetBundleData);

    /// <summary>The list of bundles is not the one that the server has announced.</summary>
    public sealed class AssetBundleInvalidHashException : Exception
    {
        public AssetBundleInvalidHashException() { }
        public AssetBundleInvalidHashException(string message) : base(message) { }
        public AssetBundleInvalidHashException(string message, Exception innerException) : base(message, innerException) { }
    }

    /// <summary>The server has nothing of that name.</summary>
    public sealed class AssetBundleNotFoundException : Exception
    {
        public AssetBundleNotFoundException() { }
        public AssetBundleNotFoundException(string message) : base(message) { }
        public AssetBundleNotFoundException(string message, Exception innerException) : base(message, innerException) { }
    }
}
