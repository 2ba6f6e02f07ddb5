#include "engine/loop/Frame.h"
int main() {
  engine::Frame::Start();
  engine::Frame::Run(0.016);
}
