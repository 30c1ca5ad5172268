/*
 * Tells a song file's format; a default AudioFileInfo has Unknown.
 */
namespace GameSystems.TrackPlayback;

public enum AudioFileType
{
    Unknown = 0,
    Ogg = 1,
    Mp3 = 2,
}
