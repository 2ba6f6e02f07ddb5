#pragma once

/// Each module adds its work to the frame (`Frame::On`) in one function, which stands in its own folder.
namespace engine::modules {

void Input();
void Physics();
void Tweens();
void Animators();
void Canvases();
void Sound();

/// All of them; once, at the start of a program.
void Start();

}  // namespace engine::modules
