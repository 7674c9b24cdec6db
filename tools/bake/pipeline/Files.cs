namespace Bake;

public static class Files
{
    /// <summary>Writes beside the target first, so that a stopped bake leaves no half file.</summary>
    public static void Replace(string path, byte[] data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string draft = $"{path}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}.part";
        File.WriteAllBytes(draft, data);
        File.Move(draft, path, true);
    }

    public static void SavePng(this SKBitmap picture, string path)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        Replace(path, data.ToArray());
    }
}
