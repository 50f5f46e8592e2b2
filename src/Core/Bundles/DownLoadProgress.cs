namespace Pimm.Core.Bundles;

/// <summary>How far the bundles are, for the bar of the first screen.</summary>
public sealed record DownLoadProgress
{
    /// <summary>Bundles in place when this one began, of so many.</summary>
    public int iFileIndex { get; init; }

    public int iTotalFileCount { get; init; }

    public long fDownLoadBytes { get; init; }

    /// <summary>Of the current bundle; 0 when the server doesn't say.</summary>
    public long fTotalBytes { get; init; }

    /// <summary>From 0 to 100.</summary>
    public decimal fProgress { get; init; }

    public bool bDownloadFinsih { get; init; }

    /// <summary>True between the lists and the end.</summary>
    public bool bDownload { get; init; }

    /// <summary>Bundles are put in place rather than fetched.</summary>
    public bool bCompressing { get; init; }

    public bool bCompressFinish { get; init; }

    /// <summary>Tells how many of all bundles have been put in place.</summary>
    public static DownLoadProgress InPlace(int count, int total) => new()
    {
        bDownload = true,
        bDownloadFinsih = true,
        bCompressing = true,
        bCompressFinish = count == total,
        iFileIndex = count,
        iTotalFileCount = total,
        fProgress = 100m * count / total,
    };
}
